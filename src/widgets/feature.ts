import { UI_ID_VIP } from '../core/constants';
import { feature } from '../core/feature';
import { getLanguage } from '../core/text/LanguageManager';
import { UIManager } from '../core/ui/UIManager';
import { Alert } from './dialogs/Alert';
import { BuyTimesPanel } from './dialogs/BuyTimesPanel';
import { GetFromPanel } from './dialogs/GetFromPanel';
import { GoldAlertPanel } from './dialogs/GoldAlertPanel';
import { RulePanel } from './dialogs/RulePanel';
import { ShopUsePanel } from './dialogs/ShopUsePanel';
import { ShowRewardPanel } from './dialogs/ShowRewardPanel';
import { ShowRewardPanel1 } from './dialogs/ShowRewardPanel1';
import { ShowRwPanel } from './dialogs/ShowRwPanel';
import { GgzjRwPanel } from './modes/GgzjRwPanel';
import { visit } from './visit';

/** What the floors below ask of the shared dialogs. */
export const widgets = feature({
  backPanels: {
    ShopUsePanel: () => ShopUsePanel.instance,
    ShowRwPanel: () => ShowRwPanel.instance,
    ShowRewardPanel1: () => ShowRewardPanel1.instance,
    ShowRewardPanel: () => ShowRewardPanel.instance,
    RulePanel: () => RulePanel.instance,
    GgzjRwPanel: () => GgzjRwPanel.instance,
    GoldAlertPanel: () => GoldAlertPanel.instance,
    GetFromPanel: () => GetFromPanel.instance,
    BuyTimesPanel: () => BuyTimesPanel.instance,
  },
  // With one button, a tap beside the dialog is that button's too.
  alert: (text, sure, canCancel, seconds) =>
    Alert.instance.show(text, sure, { canCancel, cancel: canCancel ? undefined : sure, seconds }),
  linkLost: () => Alert.instance.forget(),
  showRewards: (rewards, news) => ShowRwPanel.instance.show(rewards, news),
  offerGold() {
    Alert.instance.show(getLanguage(1004830 /* 元宝不足，现在去… */), () => {
      UIManager.instance.defList();
      visit(`1,${UI_ID_VIP},0`);
    });
  },
});
