/*
 * Lets the player move the growth of one unworn piece to another. The choice is kept in
 * `LianLuData.xuanAll`, the source first and the target second, and not in the page. Without a
 * source the list offers pieces that have grown; with one it offers plain pieces. Choosing the
 * target sends `LianLuJichEvent1`, and the values appear when `lvAll` is filled and `draw` runs
 * again. The button asks first and then sends `LianLuJichEvent`, and a `dzaoupdate` starts over.
 */
import { UI_ID_LIANLU } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { lacquer, SCREEN } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import { TAP } from '../../engine/component';
import { button, image, label } from '../../engine/kit';
import { each, part, skin, skinned } from '../../engine/skin';
import { EquipData, type Piece } from '../../player/equip/EquipData';
import { isPlain } from '../../player/equip/rules';
import { Alert } from '../../widgets/dialogs/Alert';
import { ForgePage, LianLuRender, stock, workshop } from './LianLuCells';
import { LianLuData } from './LianLuData';
import { LianLuJichEvent, LianLuJichEvent1 } from './LianLuEvents';
import { by, type Thing } from './ThingsData';

/** What the second piece inherits, one line each. */
const LINES = [1003287 /* 强化 */, 1003288 /* 精炼 */, 1003289 /* 宝玉 */];
/**
 * The three lines of a column stand at 332, 358 and 384.
 */
const line = (k: number, x: number) => ({ x, y: 332 + 26 * k, size: 20 });

const InheritPageSkin = skin(
  'InheritPageSkin',
  { ...SCREEN, touchThrough: true },
  workshop('220_bg5_jpg'),
  ...[20, 366].map((x) => lacquer({ x, y: 150, width: 254, height: 270 })),
  image({ source: '220_json.arrow', x: 284, y: 240, width: 72, height: 64, touchEnabled: false }),
  part(LianLuRender)('source', { x: 93, y: 200 }),
  part(LianLuRender)('target', { x: 439, y: 200 }),
  each('caption', 6, (k) => label({ look: 'note', ...line(k % 3, k < 3 ? 40 : 386), textId: LINES[k % 3] })),
  each('value', 6, (k) =>
    label({ look: k < 3 ? 'body' : 'gain', ...line(k % 3, k < 3 ? 130 : 476), width: 124, align: 'right', fit: true }),
  ),
  label('prompt', { look: 'body', size: 20, y: 346, width: 234, align: 'center', fit: true }),
  button('btn', { x: 216, y: 430, width: 208, height: 68, textId: 1003276 /* 继承 */ }),
  stock(510),
  label('note', { look: 'noteOnPaper', x: 28, y: 522, width: 584, align: 'center', fit: true }),
);

/** Tells the player to choose the first piece, and then the second. */
const CHOOSE = [1003286 /* 请先选一件强化过… */, 1003285 /* 再选一件全新的装… */];

/** Unworn pieces that fit, sorted by stage and grade, the best first. */
export const pieces = (fits: (piece: Piece) => boolean): Piece[] =>
  EquipData.instance.bagEquipList.filter(fits).sort(
    by(
      ({ stage }) => -stage,
      ({ quality }) => -quality,
      ({ type }) => type,
      ({ itemId }) => itemId,
    ),
  );

/** Passes the growth of one piece on to another. */
export class InheritPage extends skinned(ForgePage<Piece>, InheritPageSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.bar.pin({ top: 552 });
    this.watch(LianLuData.instance, ['dzaoupdate'], this.begin);
    // New values may only redraw the page. `begin` would drop the very pair that they belong to.
    this.watch(LianLuData.instance, ['lvAll'], this.draw);
    this.source.on(TAP, () => this.begin());
    this.btn.on(TAP, () => this.ask());
  }

  /**
   * Holds no piece, the source, or the source and the target. Its length picks the text of
   * `CHOOSE`.
   */
  private get chosen(): Piece[] {
    return LianLuData.instance.xuanAll;
  }

  protected begin(): void {
    this.put([]);
  }
  protected choose(piece: Piece): void {
    const [source] = this.chosen;
    // Once there is a source, a further tap replaces only the target, so the player can compare
    // several. A tap on the source's own place starts over.
    this.put(source ? [source, piece] : [piece]);
    // The event goes out after `put`, because `put` empties `lvAll` and would wipe out values that
    // came at once.
    if (source) {
      const event = new LianLuJichEvent1({ targetPid: source.id, targetPid1: piece.id });
      MvcEventDispatcher.dispatch(UI_ID_LIANLU, event);
    }
  }
  isChosen(piece: Thing): boolean {
    // Only the target can be marked. The source is not plain, so it has left the list by then.
    return piece.id === this.chosen[1]?.id;
  }

  private put(chosen: Piece[]): void {
    // Values from before belong to another pair, so they are dropped together with it.
    assign(LianLuData.instance, { xuanAll: chosen, lvAll: [] });
    this.draw();
  }

  private draw(): void {
    const [source, target] = this.chosen;
    const offered = pieces((piece) => isPlain(piece) === !!source);
    this.offer(offered, 1003294 /* 没有合适的装备。… */);
    this.btn.visible = offered.length > 0;
    this.prompt.x = source ? 376 : 30;
    this.prompt.text = target ? '' : getLanguage(CHOOSE[this.chosen.length]);
    this.note.text = offered.length ? getLanguage(source ? 1003282 /* 再点一件，… */ : 1003281 /* 选一件强化… */) : '';
    this.source.data = source;
    this.target.data = target;
    const [enhance, refine] = LianLuData.instance.lvAll;
    const moves = getLanguage(1003290 /* 随之移去 */);
    const isKnown = enhance !== undefined;
    // The first three are the left column, the others the right one. A source with levels 30 and 4
    // and an `lvAll` of 28 and 4 gives 30, 4, `moves`, 28, 4, `moves`.
    const values = isKnown ? [source.enhanceLv, source.refiningLv, moves, enhance, refine, moves] : [];
    for (let k = 0; k < 2 * LINES.length; k++) {
      // The cast only satisfies the type of the key. In fact `k` runs from 0 to 5.
      this[`value${k as 0}`].text = values[k];
      this[`caption${k as 0}`].visible = isKnown;
    }
  }

  private ask(): void {
    const [source, target] = this.chosen;
    // The button is there as soon as the list has pieces, so a tap can come too early. It then
    // tells which piece to choose next.
    if (!target) ErrorCode.addLanguage(getLanguage(CHOOSE[this.chosen.length]));
    else {
      // Made before the question, so that the answer applies to the pair that the player was asked
      // about.
      const event = new LianLuJichEvent({ targetPid: source.id, targetPid1: target.id });
      Alert.instance.show(getLanguage(1003298 /* 第一件会… */), () => MvcEventDispatcher.dispatch(UI_ID_LIANLU, event));
    }
  }
}
