/*
 * Turns the events of the boss window into server requests and stores the answers in BossData. A
 * reply handler writes the data first and raises a counter there afterwards, because panels redraw
 * when the counter moves and must find the new values. The ranking of a running fight arrives as a
 * push and belongs to a controller of its own, tied to the war scene.
 */
import { Attempts } from '../../config/attempts';
import { SCENE_ID_WAR, UI_ID_BOSS } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { VipData } from '../../shop/vip/VipData';
import { BossData } from './BossData';
import {
  BossInfoEvent,
  BossMopInfoEvent,
  BossPaiHInfoEvent,
  BossPeopleInfoEvent,
  BossWordInfoEvent,
  WordinspireCntInfoEvent,
} from './BossEvents';

const BossInfoCommand = command(BossInfoEvent, RmList.WAR_SINGLEBOSS, {
  reply(reply) {
    if (!reply) return;
    BossData.instance.setSingles(reply.dailySingleBoss, reply.singleBossId);
    BossData.instance.singleupdate++;
  },
});

const BossMopInfoCommand = command(BossMopInfoEvent, RmList.WAR_SINGLEMOPBOSS, {
  body: ({ id: bossId }) => ({ bossId }),
  reply(_, { id, refresh }) {
    const bosses = BossData.instance;
    const boss = bosses.bosslist.find((one) => one.id === id);
    // This has to run before useUp, since boss.num is passed as the rate: 2 tries left give a rate
    // of 2, but after useUp it would be 0.
    if (refresh && boss) tellFeatures('showRewards', boss.reward, { rate: boss.num });
    if (refresh) {
      bosses.useUp(id);
      bosses.singleupdate++;
    } else {
      // The tries are not used up here. The popup that sweeps in a series reads boss.num first and
      // then calls useUp itself.
      bosses.swept = id;
      bosses.singleOneMopupdate++;
    }
  },
  inTurn: true,
  once: true,
});

const BossPeopleInfoCommand = command(BossPeopleInfoEvent, RmList.WAR_PEOPLEBOSS, {
  reply(reply, { refresh }) {
    if (!reply) return;
    const bosses = BossData.instance;
    bosses.setOpen(reply);
    bosses[refresh ? 'peopleupdate' : 'peoplechangeupdate']++;
  },
});

const BossWordInfoCommand = command(BossWordInfoEvent, RmList.WAR_WORLDSTARTBOSS, {
  reply(reply, { refresh }) {
    if (!reply) return;
    const bosses = BossData.instance;
    bosses.setWorld(reply);
    // Once a request with refresh has set the flag, polls without refresh can't clear it. It stays
    // until the panel has told the player.
    bosses.isAwaited ||= refresh;
    // The boss is shown when the client also knows the number of tries.
    if (refresh) VipData.instance.reqNum([Attempts.worldBoss]);
    else bosses.worldChangeupdate++;
  },
});

const WordinspireCntInfoCommand = command(WordinspireCntInfoEvent, RmList.WAR_WORLDINSPIRECNT, {
  reply() {
    const { worldBoss } = BossData.instance;
    if (worldBoss) worldBoss.inspireCnt++;
    BossData.instance.worldupdate++;
  },
});

const BossPaiHInfoCommand = command(BossPaiHInfoEvent, ({ data }) => {
  if (data === undefined || data === null) return;
  BossData.instance.bossList = Array.isArray(data) ? data.filter(({ rank }) => rank > 0) : [];
  BossData.instance.harmrank++;
});

export const BossController = controller(
  UI_ID_BOSS,
  BossInfoCommand,
  BossMopInfoCommand,
  BossPeopleInfoCommand,
  BossWordInfoCommand,
  WordinspireCntInfoCommand,
);

/** Handles the ranking during a fight. */
export const BossRankController = controller(SCENE_ID_WAR, BossPaiHInfoCommand);
