/*
 * Joins three pieces of the same stage into one of the next. The choice is kept in LianLuData, and
 * `put` is the one place here that changes it: it stores the new list and then redraws the offered
 * pieces, the places and the forecast from it. Taps on the list reach `put` through `choose`, and
 * taps on a place take that piece out. When LianLuData reports `dzaoupdate`, the page begins again
 * with empty places.
 */
import { tuned, tunedText } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { UI_ID_LIANLU } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { lacquer, SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, label } from '../../engine/kit';
import { each, part, skin, skinned } from '../../engine/skin';
import type { Piece } from '../../player/equip/EquipData';
import { isPlain } from '../../player/equip/rules';
import { pieces } from './InheritPage';
import { ForgePage, LianLuRender, stock, workshop } from './LianLuCells';
import { LianLuData } from './LianLuData';
import { LianLuShJEvent } from './LianLuEvents';
import { JOINED_GRADE } from './rules';
import type { Thing } from './ThingsData';

/**
 * Both the number of places and the exact number of pieces in a request.
 */
const PIECES_FOR_ONE = 3;

/**
 * The places stand at 96, 266 and 436, and are reached below by index as place0 to place2.
 */
const UpgradePageSkin = skin(
  'UpgradePageSkin',
  { ...SCREEN, touchThrough: true },
  workshop('220_bg5_jpg'),
  lacquer({ x: 44, y: 150, width: 552, height: 258 }),
  label({ look: 'note', x: 64, y: 174, width: 512, align: 'center', fit: true, textId: 1008101 /* 三件同阶的红色… */ }),
  each('place', PIECES_FOR_ONE, (k) => part(LianLuRender)({ x: 96 + 170 * k, y: 204 })),
  label({ look: 'note', x: 64, y: 338, width: 512, align: 'center', fit: true, textId: 1008102 /* 套装越多，越容… */ }),
  label('next', { look: 'gain', x: 60, y: 370, width: 240, align: 'center', fit: true }),
  label('chance', { look: 'gain', x: 316, y: 370, width: 264, align: 'center', fit: true }),
  button('btn', { x: 216, y: 424, width: 208, height: 72, textId: 1008103 /* 升阶 */ }),
  stock(510),
  label({ look: 'noteOnPaper', x: 28, y: 522, width: 584, align: 'center', fit: true, textId: 1008105 /* 选择三… */ }),
);

/** Makes three pieces into one of the next stage. */
export class UpgradePage extends skinned(ForgePage<Piece>, UpgradePageSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    // Leaves room for the hint at 522, above the list.
    this.bar.pin({ top: 552 });
    this.watch(LianLuData.instance, ['dzaoupdate'], this.begin);
    // Later pieces move up: from [a, b, c], a tap on the first place leaves [b, c]. A tap on an
    // empty place removes nothing, because the index lies past the end.
    for (let k = 0; k < PIECES_FOR_ONE; k++) this[`place${k}`].on(TAP, () => this.put(this.chosen.toSpliced(k, 1)));
    this.btn.on(TAP, () => {
      const resolvePids = this.chosen.map(({ id }) => id);
      if (resolvePids.length < PIECES_FOR_ONE) ErrorCode.addLanguage(getLanguage(1008106 /* 需要三件装备 */));
      else MvcEventDispatcher.dispatch(UI_ID_LIANLU, new LianLuShJEvent({ resolvePids }));
    });
  }

  /**
   * A new choice must go through `put`, since changing this array in place would redraw nothing.
   */
  private get chosen(): Piece[] {
    return LianLuData.instance.xuanAll;
  }

  protected begin(): void {
    this.put([]);
  }
  /**
   * The order of the tests matters. A chosen piece is taken out before the places are counted, so
   * it can still be tapped away when all three are full.
   */
  protected choose(piece: Piece): void {
    const isLast = piece.stage === tuned(Tuning.lastPieceStage);
    if (isLast) ErrorCode.addLanguage(getLanguage(1008110 /* 已经是最高阶的装… */));
    else if (this.isChosen(piece)) this.put(this.chosen.filter(({ id }) => id !== piece.id));
    else if (this.chosen.length === PIECES_FOR_ONE) ErrorCode.addLanguage(getLanguage(1008108 /* 三件已经够了 */));
    else this.put([...this.chosen, piece]);
  }
  isChosen(piece: Thing): boolean {
    return this.chosen.some(({ id }) => id === piece.id);
  }

  private put(chosen: Piece[]): void {
    LianLuData.instance.xuanAll = chosen;
    const [first] = chosen;
    // The first chosen piece fixes the stage of the others. With no piece chosen, every stage is
    // offered.
    const offered = pieces(
      (piece) => piece.quality === JOINED_GRADE && isPlain(piece) && (!first || piece.stage === first.stage),
    );
    this.offer(offered, 1008104 /* 没有可以升阶的红… */);
    for (let k = 0; k < PIECES_FOR_ONE; k++) this[`place${k}`].data = chosen[k];
    const ofSets = chosen.filter(({ suit_id }) => suit_id > 0).length;
    // The text holds one entry for each number of set pieces, from 0 up to 3, and the chance
    // follows the colon. With a text like 0:5;1:20;2:40;3:80, two set pieces pick 2:40 and show
    // 40. Four entries are needed, as a missing one would throw here.
    const [, chance] = tunedText(Tuning.setChances).split(';')[ofSets].split(':');
    // Both lines are blank until a piece is chosen. Pieces of stage 1 promise one of stage 2.
    this.next.text = first && getLanguage(1008107 /* 得到一件{0}阶… */, first.stage + 1);
    this.chance.text = first && getLanguage(1008109 /* 得到套装的机会：… */, chance);
  }
}
