/*
 * Links the hunting events to their requests and writes the replies into YewaiData. The commands
 * don't touch a panel: they raise counters, and the hunting panel redraws in answer.
 */
import { Attempts } from '../../../config/attempts';
import { tellFeatures } from '../../../core/feature';
import { command } from '../../../core/mvc/command';
import { RmList } from '../../../core/net/RmList';
import { ErrorCode } from '../../../core/text/ErrorCode';
import { VipData } from '../../../shop/vip/VipData';
import { type HuntReply, YewaiData } from '../YewaiData';
import { YewaiShLEvent, YewaiShLrwEvent, YewaiShLshxEvent, YewaiShLuseEvent } from '../YewaiEvents';

const LAID = 100216 /* 香饵的气味飘远了… */;

/**
 * When opening, the redraw waits for the attempts, whose arrival raises shlUpdate. Otherwise
 * cdUpdate starts the change of beasts at once.
 */
const YewaiShLCommand = command(YewaiShLEvent, RmList.WAR_YEWAISHLCHAX, {
  body: ({ ground: type }) => ({ type }),
  reply(reply: HuntReply | undefined, { opens }) {
    if (!reply) return;
    YewaiData.instance.setHunt(reply);
    // The hunting ground is drawn when the client also knows the number of attempts.
    if (opens) VipData.instance.reqNum([Attempts.hunting]);
    else YewaiData.instance.cdUpdate++;
  },
});

/**
 * The reply's content isn't used, so the bait is counted here. That comes before the signal,
 * because the redraw computes the chance from baitNum.
 */
const YewaiShLuseCommand = command(YewaiShLuseEvent, RmList.WAR_YEWAIYOUERUSE, {
  body: ({ ground: id }) => ({ id }),
  reply() {
    YewaiData.instance.baitNum++;
    ErrorCode.addCode(LAID);
    YewaiData.instance.shlUpdate++;
  },
});

/**
 * A reply without captureNum sets the progress to 0.
 */
const YewaiShLrwCommand = command(YewaiShLrwEvent, RmList.WAR_YEWAIREWARDLQ, {
  body: ({ index }) => ({ index }),
  reply(reply: { captureNum?: number; award: string } | undefined) {
    if (!reply) return;
    YewaiData.instance.rewardNum = reply.captureNum ?? 0;
    tellFeatures('showRewards', reply.award);
    YewaiData.instance.rewerdUpdate++;
  },
});

/**
 * Replaces the beasts at the player's wish and plays the same change as a silent reload.
 */
const YewaiShLshxCommand = command(YewaiShLshxEvent, RmList.WAR_YEWAIREWARDSHUAX, {
  body: ({ ground: type }) => ({ type }),
  reply(reply: HuntReply | undefined) {
    if (!reply) return;
    YewaiData.instance.setHunt(reply);
    YewaiData.instance.cdUpdate++;
  },
});

export const huntingPairs = [YewaiShLCommand, YewaiShLuseCommand, YewaiShLrwCommand, YewaiShLshxCommand];
