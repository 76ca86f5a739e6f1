/*
 * Draws one letter as a row and sends the request to read it. The state and the goods decide what
 * stands below the text: goods with a claim button, a plain button, or a note that the goods were
 * claimed. refresh() fills the parts and settles which are visible; arrange() comes last, as it
 * needs the height of the text and that visibility. A tap changes nothing in the row itself, which
 * waits for new data.
 */
import { logLine, logValue } from '../../config/formats/logValues';
import { getRewards } from '../../config/formats/rewards';
import { LogKinds } from '../../config/logKinds';
import { UI_ID_EMAIL } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { TimeUtil } from '../../core/time/TimeUtil';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, cards, scrollList } from '../../core/ui/style';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, image, label, richLabel } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { escapeMarkup } from '../../engine/markup';
import { skin, skinned } from '../../engine/skin';
import { SECOND } from '../../engine/units';
import { ShowRewardPanel } from '../../widgets/dialogs/ShowRewardPanel';
import { ItemRender } from '../../widgets/goods/itemCells';
import { hadGoods, type Letter, rememberGoods } from './EmailData';
import { EmailReadInfoEvent } from './EmailEvents';
import { UNREAD } from './rules';

/**
 * Top of the text. arrange() measures everything below from here.
 */
const BODY = 44;
const GOODS = { x: 68, width: 344, height: 96 };
/** The least height of a row. */
const LOWEST = 100;

const EmailRenderSkin = skin(
  'EmailRenderSkin',
  { width: 584, height: LOWEST },
  card('bg'),
  image('state', { x: 12, y: 10, width: 42, height: 42, touchEnabled: false }),
  label('title', { look: 'onPaper', x: 68, y: 12, width: 270, fit: true }),
  label('time', { look: 'noteOnPaper', x: 340, y: 14, width: 228, align: 'right', fit: true }),
  richLabel('body', { look: 'noteOnPaper', x: 68, y: BODY, width: 500 }),
  scrollList('strip', 'list', { ...GOODS, layout: row({ hgap: -15 }), itemRenderer: () => ItemRender }),
  button('btn', { kind: 'claim', x: 432, width: 136, textId: 1006001 /* 领取 */ }),
  button('readBtn', { kind: 'second', x: 432, width: 136, textId: 1006002 /* 已阅 */ }),
  // “已领取”
  label('note', { look: 'noteOnPaper', x: 468, width: 100, align: 'right', underline: true, textId: 1006005 }),
);

/** The text of a letter, with its values in brackets. Parts that players have written are escaped. */
function textOf({ intro, client, params = '' }: Pick<Letter, 'intro' | 'client' | 'params'>): string {
  // The value of a date comes in seconds and is multiplied by SECOND before logValue() formats it.
  // The value of a link skips logValue() and is escaped instead, because the result is set as
  // markup.
  return logLine(intro, client, params, (kind, value) => {
    const seconds = Number(kind) === LogKinds.date ? String(Number(value) * SECOND) : value;
    return `【${Number(kind) === LogKinds.link ? escapeMarkup(value) : logValue(kind, seconds)}】`;
  });
}

/** A letter. The row is as high as its contents. */
export class EmailRender extends skinned(ListRenderer<Letter>, EmailRenderSkin) {
  protected override childrenCreated(): void {
    this.list.scale.set(0.8);
    // Looks up the id at the time of the tap, so a row that has been given another letter sends
    // the id of the one it shows now. Claiming and plain reading are the same request.
    const read = () =>
      MvcEventDispatcher.dispatch(UI_ID_EMAIL, new EmailReadInfoEvent({ emailIdList: [this.data.id] }));
    this.btn.on(TAP, read);
    this.readBtn.on(TAP, read);
    this.list.on(TAP, ({ target }: Touch) => {
      // A tap beside the goods finds no cell and is ignored.
      const cell = closest(target, ItemRender);
      if (cell) ShowRewardPanel.instance.show(cell.data);
    });
  }

  protected refresh(): void {
    const { id, state, title, sendTime, attach } = this.data;
    const isUnread = state === UNREAD;
    const goods = isUnread && attach ? getRewards(attach) : [];
    // Must happen while the letter is unread: EmailData.readEmail() empties `attach`, and
    // afterwards only this mark tells that there were goods.
    if (goods.length) rememberGoods(id);
    this.bg.source = isUnread ? cards.open : cards.done;
    this.state.source = `212_json.212_${state}`;
    this.title.text = getLanguage(title);
    this.time.text = TimeUtil.getTimeStringAll(sendTime);
    this.body.markup = textOf(this.data);
    // Goods, note and plain button exclude each other. Goods need an unread letter, the note needs
    // a read one, and the plain button takes the remaining cases. On a read letter without a mark,
    // it is visible but disabled.
    this.strip.visible = this.btn.visible = goods.length > 0;
    this.list.dataProvider = goods;
    this.note.visible = !isUnread && hadGoods(id);
    this.readBtn.visible = !goods.length && !this.note.visible;
    this.readBtn.enabled = isUnread;
    this.arrange(goods.length > 0);
  }

  /** Puts the goods or a button below the text, and sets the height of the row. */
  private arrange(hasGoods: boolean): void {
    const end = BODY + this.body.textHeight;
    this.strip.y = end + 12;
    this.btn.y = end + 24;
    this.readBtn.y = end + 8;
    this.note.y = end + 4;
    // With a text 20 high, `end` is 64. Goods then give 64 + 96 + 22 = 182, the plain button gives
    // 144, and the note gives 98, which is raised to LOWEST, 100.
    const foot = hasGoods ? GOODS.height + 22 : this.readBtn.visible ? 80 : 34;
    this.height = Math.max(LOWEST, end + foot);
  }
}
