import { UI_ID_SEIGE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { popup } from '../../core/ui/popup';
import { card, SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, column, image, label, list } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { favours } from './SeigeAuthOpenPanel';
import { SeigeData } from './SeigeData';
import { SeigeAuthOpenEvent } from './SeigeEvents';
import { SeigeAuthDefinition } from './tables';

const RIGHTS = [1, 2, 3];

const SeigeAuthRenderSkin = skin(
  'SeigeAuthRenderSkin',
  { width: 552, height: 150 },
  card({}),
  image('pic', { x: 16, y: 22, width: 92, height: 92 }),
  label('nameLb', { look: 'onPaper', x: 124, y: 12, width: 250, fit: true }),
  label('effect', { look: 'gainOnPaper', size: 20, x: 124, y: 46, width: 250, fit: true }),
  label('duration', { look: 'noteOnPaper', x: 124, y: 76, width: 250, fit: true }),
  label('condition', { look: 'noteOnPaper', x: 124, y: 106, width: 416, fit: true }),
  button('btn', { x: 392, y: 28, width: 148, height: 62, textId: 1002665 /* 颁布 */ }),
  label('issued', {
    look: 'warningOnPaper',
    size: 20,
    x: 384,
    y: 30,
    width: 160,
    align: 'center',
    fit: true,
  }),
  label('issuer', { look: 'noteOnPaper', x: 384, y: 60, width: 160, align: 'center', fit: true }),
);

/** A right, with its effect, the capital that it belongs to, and whether it is open. */
class SeigeAuthRender extends skinned(ListRenderer<number>, SeigeAuthRenderSkin) {
  protected override childrenCreated(): void {
    this.btn.on(TAP, () => MvcEventDispatcher.dispatch(UI_ID_SEIGE, new SeigeAuthOpenEvent({ id: this.data })));
  }

  protected refresh(): void {
    const right = this.data;
    const { effect, allTime } = SeigeAuthDefinition.instance.getVo(right);
    this.pic.source = favours[right].pic;
    this.nameLb.text = getLanguage(favours[right].name);
    this.effect.text = getLanguage(1002666 /* 护送商船的报酬提… */ + right, effect);
    this.duration.text = getLanguage(1002645 /* 持续{0}分钟 */, allTime / 60);
    this.condition.text = getLanguage(1002646 /* {0}或天下之王… */, getLanguage(1002639 /* 巡游令… */ + right));
    const { time, name = '' } = SeigeData.instance.authList[right] ?? {};
    this.btn.visible = time === 0;
    this.issued.text = time ? getLanguage(time > 0 ? 1002659 /* 颁布中 */ : 1002660 /* 今日已颁布 */) : '';
    this.issuer.text = time && time < 0 ? name : '';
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
    this.watch(SeigeData.instance, ['authChange'], () => this.list.dataProvider.refresh());
  }

  override show(): void {
    super.show();
    this.list.dataProvider.refresh();
  }
}
