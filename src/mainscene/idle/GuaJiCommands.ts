import { Attempts } from '../../config/attempts';
import { getRewards } from '../../config/formats/rewards';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { RmList } from '../../core/net/RmList';
import { getLanguage } from '../../core/text/LanguageManager';
import { timeLeft } from '../../core/time/countdown';
import { PopUpManager } from '../../core/ui/PopUpManager';
import { assign } from '../../engine/assign';
import { clock } from '../../engine/clock';
import { resources } from '../../engine/resources';
import { RoleData } from '../../player/RoleData';
import { VipData } from '../../shop/vip/VipData';
import { GuideData } from '../tutorial/GuideData';
import type { GuaJiRwEvent, GuajiExpRoleUpEvent, IdleState } from './GuaJiEvents';

/** Milliseconds until the window opens that the server asks for, and until the player's new level is there. */
const WINDOW_DELAY = 1000;
const LEVEL_DELAY = 600;
/** Most milliseconds that the window waits for the pictures of its rewards. */
const MOST_WAIT = 4000;

function takeIdle({ onHookTime = 0, award }: IdleState): void {
  assign(RoleData.instance, { guajBol: true, guajTime: onHookTime, guajiReward: award });
}

export const GuaJiRwChxCommand = command(RmList.GUAJI_RWCHAX, {
  reply(state) {
    if (!state) return;
    takeIdle(state);
    VipData.instance.reqNum([Attempts.quickClaims]);
  },
});

export const GuaJiRwLqCommand1 = command(RmList.GUAJI_RWLQ, {
  reply(claimed) {
    if (!claimed) return;
    const note = claimed.hasHour ? getLanguage(1013612 /* 今日免费的一小时… */) : undefined;
    if (claimed.award) tellFeatures('showRewards', claimed.award, { note });
    takeIdle({ onHookTime: claimed.onHookTime });
    if (claimed.hasHour) VipData.instance.reqNum([Attempts.quickClaims]);
    RoleData.instance.quickChange++;
  },
});

export const GuaJiRwLqCommand = command(RmList.GUAJI_RWKSLQ, {
  reply(claimed) {
    if (!claimed) return;
    if (claimed.award) tellFeatures('showRewards', claimed.award);
    VipData.instance.reqNum([Attempts.quickClaims]);
  },
});

/**
 * Waits for the pictures of the rewards, which are the first thing that returning players see. It gives up after a
 * while.
 */
async function isDrawn(award?: string): Promise<void> {
  const icons = getRewards(award).map(({ pic }) => resources.load(`${pic}_png`));
  await Promise.race([Promise.all(icons), new Promise<void>((over) => clock.after(MOST_WAIT, over))]);
}
/** Shows the idle rewards, unless the player has claimed them while other news were shown. */
const showIdleRewards = () => void (RoleData.instance.guajiReward && tellFeatures('showIdleRewards'));

export class GuaJiRwCommand {
  execute({ data }: GuaJiRwEvent): void {
    if (!data || !GuideData.instance.isEnd()) return;
    takeIdle(data);
    if (data.show) {
      const pictures = isDrawn(data.award);
      const show = () => PopUpManager.instance.showInTurn(showIdleRewards);
      clock.after(WINDOW_DELAY, () => void pictures.then(show));
    } else RoleData.instance.quickChange++;
  }
}

export class GuajiExpRoleUpCommand {
  execute({ data }: GuajiExpRoleUpEvent): void {
    if (!data) return;
    const role = RoleData.instance;
    if (!data.time) role.isGuajTime = 0;
    clock.after(LEVEL_DELAY, () => {
      role.isGuajTime = timeLeft(data.time);
      role.guajtimeUpdate++;
    });
  }
}
