/*
 * Sends the player's actions on the destiny board to the server and writes the answers into
 * `YewaiData`. Views learn of them through its counters, so the data is set before a counter
 * rises. A throw and a chosen die both end in `addStep` and `stepChange`, which start the walk.
 */
import { TaskBoxDefinition } from '../../../activity/targets/tables';
import { Attempts } from '../../../config/attempts';
import { Chests } from '../../../config/chests';
import { Items } from '../../../config/items';
import { tellFeatures } from '../../../core/feature';
import { command } from '../../../core/mvc/command';
import { RmList } from '../../../core/net/RmList';
import { assign } from '../../../engine/assign';
import { VipData } from '../../../shop/vip/VipData';
import { type DestinyReply, YewaiData } from '../YewaiData';
import {
  DestinyDrawEvent,
  DestinyRandomEvent,
  DestinyResultEvent,
  DestinySelectEvent,
  YewaiDestinyEvent,
} from '../YewaiEvents';

const YewaiDestinyCommand = command(YewaiDestinyEvent, RmList.DESTINY_INFO, {
  body: () => undefined,
  reply(reply: DestinyReply | undefined) {
    if (!reply) return;
    YewaiData.instance.setBoard(reply);
    VipData.instance.reqNum([Attempts.destiny]);
    YewaiData.instance.destinyUpdate++;
  },
});

/**
 * Here the server decides the number of steps, and the throw uses up one attempt.
 */
const DestinyRandomCommand = command(DestinyRandomEvent, RmList.DESTINY_RANDOM, {
  reply(reply: { stepNum: number } | undefined) {
    if (!reply) return;
    assign(YewaiData.instance, { addStep: reply.stepNum, isRandom: true });
    VipData.instance.deleteOnece(Attempts.destiny);
    YewaiData.instance.stepChange++;
  },
});

const DestinySelectCommand = command(DestinySelectEvent, RmList.DESTINY_SELECT, {
  // The request carries the item id of the die, not the steps: face 3 is sent as `Items.die + 3`.
  // The reply isn't read, so `addStep` comes from the face in the request.
  body: ({ idx }) => ({ stepNum: Items.die + idx }),
  reply(_, { idx }) {
    assign(YewaiData.instance, { addStep: idx, isRandom: false });
    YewaiData.instance.stepChange++;
  },
});

const DestinyResultCommand = command(DestinyResultEvent, RmList.DESTINY_RESULT, {
  body: () => undefined,
  reply(reply: { eventType: number; reward?: string } | undefined) {
    if (!reply) return;
    YewaiData.instance.posStatus = 1;
    if (reply.reward) tellFeatures('showRewards', reply.reward);
  },
});

const DestinyDrawCommand = command(DestinyDrawEvent, RmList.DESTINY_DRAW, {
  body: ({ id }) => ({ id }),
  reply(_, { id }) {
    const wilds = YewaiData.instance;
    tellFeatures('showRewards', TaskBoxDefinition.instance.getVo(id, Chests.destiny).reward);
    // The chest must be in `takedBox` before `countMoves` runs, since that looks for chests still
    // due. Otherwise the red dot would stay on for the chest just opened.
    wilds.takedBox.push(id);
    wilds.countMoves();
  },
});

export const destinyPairs = [
  YewaiDestinyCommand,
  DestinyRandomCommand,
  DestinySelectCommand,
  DestinyResultCommand,
  DestinyDrawCommand,
];
