/*
 * Ties the tower's events to their server calls and writes the answers into `TowerData`. The
 * handlers change the state first and raise a counter last, because panels redraw from the state
 * when a counter changes. Opening a chest also requests the tower's state again, and an answer
 * about seats requests the profiles of the other lords.
 */
import { RedDots } from '../../config/redDots';
import { fly } from '../../config/showGain';
import { CORE, UI_ID_TONGQUETAI } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller, MvcEventDispatcher } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { HongDianData } from '../../core/redDots/HongDianData';
import { SingleXXEvent } from '../profiles/SingleRoleEvents';
import { TowerData, type TowerOccupyInfo } from './TowerData';
import {
  TowerBaZHCdEvent,
  TowerBaZHEvent,
  TowerBaZHStartEvent,
  TowerBossRWEvent,
  TowerEvent,
  TowerMeiTEvent,
} from './TowerEvents';
import { TowerDefinition, TowerLordDefinition } from './tables';

const TowerCommand = command(TowerEvent, RmList.WAR_STAGETOWER, {
  reply(reply) {
    if (!reply) return;
    const tower = TowerData.instance;
    // Joins the floor's row with the answer, whose fields win where both have the same name.
    tower.myTower = Object.assign(TowerDefinition.instance.getVo(reply.level), reply);
    tower.update++;
  },
});

const TowerBossRWCommand = command(TowerBossRWEvent, RmList.WAR_STAGELINGQU, {
  reply() {
    const tower = TowerData.instance;
    if (tower.myTower) tower.myTower.bossReward = 0;
    HongDianData.instance.delHongdian(RedDots.towerChest);
    tower.update++;
    // The next floors appear, and they have another lord.
    MvcEventDispatcher.dispatch(UI_ID_TONGQUETAI, new TowerEvent());
  },
  // The chest stays closed.
  refused: () => TowerData.instance.chestRefused++,
});

/**
 * `pid` isn't a player here but the kind of reward: 1 is the daily reward, and other values mean
 * the gold.
 */
const TowerMeiTCommand = command(TowerMeiTEvent, RmList.WAR_STAGEMEIRI, {
  body: ({ pid: rewardType }) => ({ rewardType }),
  reply(_, { pid }) {
    const tower = TowerData.instance;
    if (!tower.myTower) return;
    tower.myTower.rewardState = 0;
    // The row is that of `rewardLevel`, which can differ from the floor that the player has
    // reached.
    const { daily_reward, gold_reward } = TowerDefinition.instance.getVo(tower.myTower.rewardLevel);
    fly(pid === 1 ? daily_reward : gold_reward);
    HongDianData.instance.delHongdian(RedDots.towerDaily);
    tower.update++;
  },
});

interface SeatsReply {
  /** When the player may fight for a seat again, in seconds since 1970. */
  fightCd: number;
  /**
   * This and `occupyLevel` are about the player's own seat. The lords of the seats come in
   * `occupyList`.
   */
  fightingScore: number;
  occupyLevel: number;
  occupyList?: TowerOccupyInfo[];
}

const TowerBaZHCommand = command(TowerBaZHEvent, RmList.WAR_STAGEBAZHU, {
  reply(reply: SeatsReply | undefined) {
    if (!reply) return;
    const { fightCd, fightingScore, occupyLevel, occupyList } = reply;
    const tower = TowerData.instance;
    tower.restsUntil = fightCd;
    tower.fightingScore = fightingScore;
    tower.level = tower.myNum = occupyLevel;
    tower.towerLordList = TowerLordDefinition.instance.getList();
    // Old lords must go before the new ones are entered, or a seat that has become free would keep
    // its lord. `getBazhu` searches `towerLordList` and appends to `list`, so both are reset
    // before the loop.
    tower.xiuGaibazhu();
    tower.list = [];
    if (Array.isArray(occupyList)) for (const holder of occupyList) tower.getBazhu(holder);
    if (tower.list.length) MvcEventDispatcher.dispatch(CORE, new SingleXXEvent({ num: tower.list.map(Number) }));
    tower.bazhUpdate++;
  },
});

const TowerBaZHCdCommand = command(TowerBaZHCdEvent, RmList.WAR_STAGEBAZHUCD, {
  reply() {
    TowerData.instance.restsUntil = 0;
    TowerData.instance.cdChange++;
  },
});

const TowerBaZHStartCommand = command(TowerBaZHStartEvent, RmList.WAR_STAGEBAZHUSTART, {
  body: ({ lv: level, pid: targetPid }) => ({ level, targetPid }),
  reply() {
    // The answer's content isn't used: `move` relies on the `bazhuNum` that was stored before the
    // request.
    TowerData.instance.move();
    TowerData.instance.zhDouUpdate++;
  },
});

export const TowerController = controller(
  UI_ID_TONGQUETAI,
  TowerCommand,
  TowerBossRWCommand,
  TowerMeiTCommand,
  TowerBaZHCommand,
  TowerBaZHCdCommand,
  TowerBaZHStartCommand,
);
