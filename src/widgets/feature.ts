import { UI_ID_VIP } from '../core/constants';
import { feature } from '../core/feature';
import { getLanguage } from '../core/text/LanguageManager';
import { UIManager } from '../core/ui/UIManager';
import { Alert } from './dialogs/Alert';
import { ShowRwPanel } from './dialogs/ShowRwPanel';
import { visit } from './visit';

/** Gives `core` the shared dialogs, which it can't import. */
export const widgets = feature({
  // If there is only one button, a tap beside the dialog does the same as that button.
  alert: (text, sure, cancel, seconds) =>
    Alert.instance.show(text, sure, {
      canCancel: !!cancel,
      cancel: cancel === true ? undefined : cancel || sure,
      seconds,
    }),
  showRewards: (rewards, news) => ShowRwPanel.instance.show(rewards, news),
  offerGold() {
    Alert.instance.show(getLanguage(1004830 /* 元宝不足，现在去… */), () => {
      UIManager.instance.defList();
      visit(`1,${UI_ID_VIP},0`);
    });
  },
});
