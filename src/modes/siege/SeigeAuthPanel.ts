/*
 * Shows a dialog with one row for each of three rights and lets the player open a right that is
 * waiting. The rows hold just the ids; words and numbers come from `SeigeAuthDefinition` and
 * `favours`, and the current state from `SeigeData.authList`. A tap sends `SeigeAuthOpenEvent` and
 * changes nothing here. The row looks different once `authChange` rises and the list is refreshed.
 */
import { UI_ID_SEIGE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { popup } from '../../core/ui/popup';
import { card, SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, column, image, label, list, richLabel } from '../../engine/kit';
import { single } from '../../engine/single';
import { each, skin, skinned } from '../../engine/skin';
import { favours } from './SeigeAuthOpenPanel';
import { SeigeData } from './SeigeData';
import { SeigeAuthOpenEvent } from './SeigeEvents';
import { SeigeAuthDefinition } from './tables';

/**
 * These ids must exist in both `favours` and `SeigeAuthDefinition`, because a row reads both
 * without a check.
 */
const RIGHTS = [1, 2, 3];
const lit = (words: string): string => `<font color="#a8690a">${words}</font>`;

const SeigeAuthRenderSkin = skin(
  'SeigeAuthRenderSkin',
  { width: 552, height: 150 },
  card({}),
  image('pic', { x: 16, y: 22, width: 92, height: 92 }),
  label('nameLb', { look: 'onPaper', x: 124, y: 12, width: 250, fit: true }),
  each('lb', 3, (k) => richLabel({ look: 'noteOnPaper', x: 124, y: 46 + 30 * k, width: k < 2 ? 250 : 416, fit: true })),
  button('btn', { x: 392, y: 28, width: 148, height: 62, textId: 1002665 /* 颁布 */ }),
  label('openLb0', {
    look: 'warningOnPaper',
    size: 20,
    x: 384,
    y: 30,
    width: 160,
    align: 'center',
    fit: true,
  }),
  label('openLb1', { look: 'noteOnPaper', x: 384, y: 60, width: 160, align: 'center', fit: true }),
);

/** A right, with its effect, the capital that it belongs to, and whether it is open. */
class SeigeAuthRender extends skinned(ListRenderer<number>, SeigeAuthRenderSkin) {
  protected override childrenCreated(): void {
    // The id is read at the time of the tap, so the event carries the right that the row shows
    // then.
    this.btn.on(TAP, () => MvcEventDispatcher.dispatch(UI_ID_SEIGE, new SeigeAuthOpenEvent({ id: this.data })));
  }

  protected refresh(): void {
    const right = this.data;
    const { effect, allTime } = SeigeAuthDefinition.instance.getVo(right);
    this.pic.source = favours[right].pic;
    this.nameLb.text = getLanguage(favours[right].name);
    this.lb0.markup = getLanguage(1002644 /* 相关收益：{0} */, lit(`+${effect}%`));
    // The division comes first, then the number is joined to the word for minutes: an `allTime` of
    // 1800 gives 30 and the word.
    this.lb1.markup = getLanguage(1002645 /* 持续时间：{0} */, lit(allTime / 60 + getLanguage(1002647 /* 分钟 */)));
    const issuers = `${getLanguage(1002639 /* 巡游令… */ + right)}、${getLanguage(1002643 /* 天下之王 */)}`;
    this.lb2.markup = getLanguage(1002646 /* 每天可由{0}颁… */, lit(issuers));
    // A right that has ended is undefined in `authList`, so `time` is undefined too, and the
    // button and both labels stay empty or hidden.
    const { time, name = '' } = SeigeData.instance.authList[right] ?? {};
    // The strict comparison matters: 0 offers the button, while undefined must not.
    this.btn.visible = time === 0;
    this.openLb0.text = time ? getLanguage(time > 0 ? 1002659 /* 颁布中 */ : 1002660 /* 今日已颁布 */) : '';
    // The issuer's name appears just for a negative `time`, under the words for a right that is
    // over today.
    this.openLb1.text = time && time < 0 ? getLanguage(1002636 /* 颁布者：{0} */, name) : '';
  }
}

const SeigeAuthPanelSkin = skin(
  'SeigeAuthPanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 590, textId: 1002648 /* 王权 */ },
    // “占有都城的人，可以惠及所有主公”
    label({ look: 'noteOnPaper', left: 24, right: 24, y: 52, align: 'center', fit: true, textId: 1002672 }),
    list('list', { x: 16, y: 92, layout: column({ vgap: 8 }), itemRenderer: () => SeigeAuthRender }),
  ),
);

/** Lists the rights that owners of capitals can open. */
export class SeigeAuthPanel extends skinned(Dialog, SeigeAuthPanelSkin) {
  static get instance(): SeigeAuthPanel {
    return single(SeigeAuthPanel);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.list.dataProvider = RIGHTS;
    // The ids in the list stay the same, so the rows have to be told to read `authList` again.
    this.watch(SeigeData.instance, ['authChange'], () => this.list.dataProvider.refresh());
  }

  override show(): void {
    super.show();
    this.list.dataProvider.refresh();
  }
}
