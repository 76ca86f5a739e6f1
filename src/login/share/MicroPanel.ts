/*
 * Offers the channel's small client and the reward for using it. The setting `has_micro_client`
 * decides first: as long as it is `BY_PAGE`, the button starts the channel's `micro` function, and
 * after that a due `microEndState` lets it send a `ShareDrawEvent`. Caption and state are read in
 * `show`, while the tap handler reads them afresh.
 */
import { getRewards } from '../../config/formats/rewards';
import { UI_ID_SHARE } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Main } from '../../core/startup/Main';
import { getLanguage } from '../../core/text/LanguageManager';
import { bandTitle, paperInner, SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, list } from '../../engine/kit';
import { tile } from '../../engine/layouts';
import { skin, skinned } from '../../engine/skin';
import { BossRWRender } from '../../widgets/goods/itemCells';
import { BY_PAGE, Favours, Steps } from './rules';
import { ShareData } from './ShareData';
import { ShareDrawEvent } from './ShareEvents';
import { ShareTab, sheet } from './ShareTab';
import { ShareRewardDefinition } from './tables';

const MicroPanelSkin = skin(
  'MicroPanelSkin',
  { ...SCREEN, touchThrough: true },
  sheet(
    { said: 'note' },
    bandTitle({ y: 24, width: 540, textId: 1011861 /* 微端奖励 */ }),
    paperInner({ y: 76, height: 176 }),
    list('list', {
      centerX: 0,
      y: 118,
      itemRenderer: () => BossRWRender,
      layout: tile({ cnum: 3, hgap: 20, vgap: 14 }),
    }),
    button('btn', { centerX: 0, y: 300, width: 240, height: 76 }),
  ),
);

/** The channel's small client, which starts the game by itself. */
export class MicroPanel extends skinned(ShareTab, MicroPanelSkin) {
  protected hero = 'hero1110';

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.note.text = getLanguage(1005412 /* 安装微端，下次一… */);
    // The explanation is hidden on these two platforms; the bubble around it stays.
    this.note.visible = !Main.VERSION(Main.PF_ZEB, Main.PF_OKA);
    this.list.dataProvider = getRewards(ShareRewardDefinition.instance.getVo(4)?.reward ?? '');
    this.btn.on(TAP, () => {
      // The setting goes before the state, in the same order as in `show`, so a tap does what the
      // caption says. With `BY_PAGE` no claim is sent, even if a reward is due.
      if (Main.gameSettingData.has_micro_client === BY_PAGE) {
        Main.startFun('micro');
        if (Main.VERSION(Main.PF_KAV)) tellFeatures('alert', getLanguage(1005410 /* 请在打开的页… */), () => {}, false);
      } else if (ShareData.instance.microEndState === Steps.due) {
        MvcEventDispatcher.dispatch(UI_ID_SHARE, new ShareDrawEvent({ idx: Favours.smallClient }));
      }
    });
  }

  /**
   * Nothing here listens to `ShareData`. New state gets onto the button when the window calls
   * `showPanel` after an `update`.
   */
  override show(): void {
    super.show();
    const { microEndState: state } = ShareData.instance;
    const isToDo = Main.gameSettingData.has_micro_client === BY_PAGE;
    this.btn.text = getLanguage(
      isToDo ? 1005403 /* 微端 */ : state === Steps.due ? 1006001 /* 领取 */ : 1005321 /* 已领取 */,
    );
    // Depends on the state alone: once the reward is taken the button is off, even where `BY_PAGE`
    // gives it the caption of the small client.
    this.btn.enabled = state !== Steps.over;
  }
}
