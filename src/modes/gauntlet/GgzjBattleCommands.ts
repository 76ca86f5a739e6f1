/*
 * Sends the gauntlet's events to the server and writes the answers into GgzjBattleData. In each
 * command, `body` picks what is sent, and `reply` gets the answer together with the event that
 * asked for it. The replies for boxes, chests and sweeps change the data first and raise a counter
 * after that, because the window redraws from the data when a counter rises.
 */
import { Attempts } from '../../config/attempts';
import { getRewards } from '../../config/formats/rewards';
import { RedDots } from '../../config/redDots';
import { UI_ID_GGZJBATTLE } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { HongDianData } from '../../core/redDots/HongDianData';
import { VipData } from '../../shop/vip/VipData';
import { GgzjBattleData } from './GgzjBattleData';
import {
  GgzjBattleEvent,
  GgzjBattleLingQuEvent,
  GgzjBattleRewardEvent,
  GgzjBattleSaoDangEvent,
} from './GgzjBattleEvents';
import { ChestState } from './rules';
import { GgzjBattleDefinition } from './tables';

const GgzjBattleCommand = command(GgzjBattleEvent, RmList.WAR_GGZJBATTLE, {
  body: ({ num: chapterId }) => ({ chapterId }),
  reply(reply, { num, bol }) {
    if (!reply) return;
    // An event with 0 asks for the player's own chapter, so its answer also moves `chapterId1`. If
    // 0 is answered with chapter 4, `chapterId1` becomes 4. Asking for chapter 2 leaves it alone.
    GgzjBattleData.instance.setChapter(reply, num === 0);
    // The window is drawn when the client also knows the number of sweeps.
    if (bol) VipData.instance.reqNum([Attempts.gauntlet]);
  },
  inTurn: true,
});

const GgzjBattleRewardCommand = command(GgzjBattleRewardEvent, RmList.WAR_GGZJBATTLEREWARD, {
  body: ({ num: level }) => ({ level }),
  reply(_, { num: fight }) {
    const gauntlet = GgzjBattleData.instance;
    const { box_reward } = GgzjBattleDefinition.instance.getVo(fight);
    // The cells find open boxes in `list1`, so the fight must be in it before `rewardUpdate`
    // rises.
    gauntlet.list1.push(fight);
    tellFeatures('showRewards', box_reward, { silent: true });
    gauntlet.getRewardFromBack(getRewards(box_reward));
    gauntlet.rewardUpdate++;
  },
  inTurn: true,
  once: true,
});

const GgzjBattleLingQuCommand = command(GgzjBattleLingQuEvent, RmList.WAR_GGZJBATTLELINGQU, {
  body: ({ num: level }) => ({ level }),
  reply(_, { num: fight }) {
    const gauntlet = GgzjBattleData.instance;
    // The window looks up the chest's rewards by this fight when `lingqUpdate` rises.
    gauntlet.dangqiangLing = fight;
    gauntlet.state = ChestState.claimed;
    gauntlet.lingqUpdate++;
    HongDianData.instance.delHongdian(RedDots.gauntletChest);
  },
});

const GgzjBattleSaoDangCommand = command(GgzjBattleSaoDangEvent, RmList.WAR_GGZJBATTLESAODANG, {
  body: ({ lv: level, num }) => ({ level, num }),
  reply(_, { num }) {
    const used = VipData.instance.timesList[Attempts.gauntlet];
    // Counts the sweeps as used without asking the server again: after 2 used ones, 3 more make 5.
    // Nothing is counted while the client has no entry for the gauntlet.
    if (used) used[0] += num;
    GgzjBattleData.instance.saodangNum += num;
    GgzjBattleData.instance.saodangUpdate++;
  },
});

export const GgzjBattleController = controller(
  UI_ID_GGZJBATTLE,
  GgzjBattleCommand,
  GgzjBattleRewardCommand,
  GgzjBattleLingQuCommand,
  GgzjBattleSaoDangCommand,
);
