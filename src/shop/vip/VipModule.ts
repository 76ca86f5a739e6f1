/*
 * Frames two panels, the packs of gold and the privileges, under a head with the badge, the
 * experience bar and what is missing for the next level. `showPanel` draws the head from the data
 * at hand and then asks the server for the level; the answer raises `update`, which draws the head
 * again. The packs bought before are requested only while their panel is the current one.
 */
import { CORE, UI_ID_VIP } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { HEADER, lacquer, redDot, SCREEN, screenBackdrop } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import { TAP } from '../../engine/component';
import { button, image, progressBar, richLabel } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { Module } from '../../widgets/Module';
import { vipBadge } from '../../widgets/vipBadge';
import { VipData } from './VipData';
import { VipInfoEvent, VipShopInfoEvent } from './VipEvents';
import { VipMainPanel } from './VipMainPanel';
import { VipShopPanel } from './VipShopPanel';

const RECHARGE = 0;

const VipModuleSkin = skin(
  'VipModuleSkin',
  SCREEN,
  screenBackdrop('216_bg4_jpg'),
  lacquer(
    { y: HEADER + 12, height: 112 },
    image('vip', { x: 20, y: 28, scaleX: 1.4, scaleY: 1.4, touchEnabled: false }),
    progressBar('exp', { x: 144, y: 20, width: 286, height: 32 }),
    richLabel('nextTier', { look: 'note', x: 136, y: 64, width: 302, align: 'center', fit: true }),
    button('turnBtn', { x: 450, y: 24, width: 150, height: 64, kind: 'second' }, redDot('note')),
  ),
);

/** The VIP window. A button switches between packs of gold and the privileges of the levels. */
export class VipModule extends skinned(Module, VipModuleSkin) {
  override title = 'wz_json.10' /* 贵族 */;
  protected override hasFullHeader = false;
  /**
   * The order matters: index 0 must be the shop, as `RECHARGE` says, and the button swaps the two
   * with `1 - Module.curIdx`.
   */
  override PanelList = [new VipShopPanel(), new VipMainPanel()];

  protected override childrenCreated(): void {
    super.childrenCreated();
    const vip = VipData.instance;
    this.watch(vip, ['update'], this.showHead);
    // A recharge can change which packs count as bought before, so the list is requested again.
    this.watch(vip, ['goldupdate'], this.askRecharged);
    this.turnBtn.on(TAP, () => this.showPanel(1 - Module.curIdx));
  }

  override showPanel(index = Module.curIdx): void {
    // An index other than 0 leads to the privileges.
    const tab = index === RECHARGE ? RECHARGE : 1;
    // Read before it is set to true below. The red dot therefore shows only if the window first
    // opens on the packs, and goes with the next call.
    const { bol } = VipData.instance;
    super.showPanel(tab, this.getChildIndex(this.imgBg) + 1);
    this.imgBg.visible = tab === RECHARGE;
    this.turnBtn.text = getLanguage(tab === RECHARGE ? 1007023 /* 特权 */ : 1007021 /* 充值 */);
    this.note.visible = tab === RECHARGE && !bol;
    VipData.instance.bol = true;
    this.showHead();
    MvcEventDispatcher.dispatch(CORE, new VipInfoEvent());
    this.askRecharged();
  }

  /** Asks which packs the player has bought before, as the first purchase of each brings more. */
  private askRecharged(): void {
    if (Module.curIdx === RECHARGE) MvcEventDispatcher.dispatch(UI_ID_VIP, new VipShopInfoEvent());
  }

  private showHead(): void {
    const { Vip: vip, last } = VipData.instance;
    // Until the server has sent the level there is no row to show, and the head stays as it is.
    if (!vip) return;
    const { level, exp, next_level } = vip;
    this.vip.source = vipBadge(level);
    const isLast = level >= last;
    // With 30 of 100 experience the bar stands at 30 and reads "30/100". On the last level its
    // value is `next_level` itself and the text is empty. The fallback to 1 keeps the maximum
    // above zero if `next_level` is 0.
    assign(this.exp, {
      maximum: next_level || 1,
      value: isLast ? next_level : exp,
      text: isLast ? '' : `${exp}/${next_level}`,
    });
    // The experience still missing, 70 in the case of 30 out of 100. On the last level it isn't
    // used, as the text there says that no higher level exists.
    const left = `<font color="#ffd24a">${next_level - exp}</font>`;
    this.nextTier.markup = isLast
      ? `${getLanguage(1007047 /* 已到最高等级 */)},${getLanguage(1007042 /* 尊享更多特权 */)}`
      : `${getLanguage(1007016)} ${left} ${getLanguage(1007017)},${getLanguage(1007042)}`;
  }
}
