/*
 * Connects the garden's events to server requests and brings YaoyuanData up to date with the
 * replies. Most replies don't carry the new state, so the client works out the change itself from
 * the request. The handlers change the data first and raise the counters last, because watchers
 * redraw from what they find then. Replies about other players' gardens raise stealupdate, not the
 * counters of the player's own garden.
 */
import { Attempts } from '../../config/attempts';
import { Items } from '../../config/items';
import { RedDots } from '../../config/redDots';
import { ItemDefinition } from '../../config/tables/ItemDefinition';
import { ShopBuyShowPanel } from '../../core/anim/ShopBuyShowPanel';
import { UI_ID_YAOYUAN } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { HongDianData } from '../../core/redDots/HongDianData';
import { ErrorCode } from '../../core/text/ErrorCode';
import { assign } from '../../engine/assign';
import { RoleData } from '../../player/RoleData';
import { VipData } from '../../shop/vip/VipData';
import { SingleRoleData } from '../profiles/SingleRoleData';
import { HdYaoyAddDefinition } from './tables';
import { gardenLevel, YaoyuanData } from './YaoyuanData';
import {
  YaoyuanEvent,
  YaoyuanGardenEvent,
  YaoyuanHdAddEvent,
  YaoyuanHfEvent,
  YaoyuanLvEvent,
  YaoyuanPickEvent,
  YaoyuanStealEvent,
} from './YaoyuanEvents';

const RISEN = 100107 /* 药园升级了，收成… */;

/**
 * Herb items are numbered in the order of the beds, so the bed's index is added to the first one.
 */
const fly = (bed: number, count: number): void =>
  ShopBuyShowPanel.show(`${ItemDefinition.instance.getVo(Items.herb + bed).pic}_png`, count);

/** Updates everything that depends on the player's own garden. */
function renew(): void {
  const garden = YaoyuanData.instance;
  garden.update++;
  garden.timeUpdate++;
}

const YaoyuanCommand = command(YaoyuanEvent, RmList.WAR_YAOYUAN, {
  body: ({ pid }) => ({ pid }),
  reply(reply, { pid, opens }) {
    if (!reply) return;
    const garden = YaoyuanData.instance;
    // Compares as numbers, so an id that arrives as text still matches.
    const isOwn = Number(pid) === Number(RoleData.instance.pid);
    garden.setGarden(reply, isOwn);
    HongDianData.instance.delHongdian(RedDots.gardenRipe);
    if (!isOwn) {
      garden.stealupdate++;
      return;
    }
    if (opens) {
      // Opening the own garden drops the visited one. The count of harvests is requested here, so
      // numupdate is raised directly only when the garden isn't being opened.
      garden.yaoyuanGarden = undefined;
      // The garden is drawn when the client also knows the number of harvests.
      VipData.instance.reqNum([Attempts.garden]);
    } else garden.numupdate++;
    garden.timeUpdate++;
  },
});

const YaoyuanPickCommand = command(YaoyuanPickEvent, RmList.WAR_YAOYUANPICK, {
  body: ({ pickList }) => ({ pickList }),
  reply(_, { pickList }) {
    const garden = YaoyuanData.instance;
    // Each bed costs one attempt: picking beds 0 and 2 uses two. The amounts must be read before
    // harvest is called, as it changes the garden they come from.
    for (const k of pickList) {
      VipData.instance.deleteOnece(Attempts.garden);
      fly(k, garden.yaoyuan?.outputList[k] ?? 0);
    }
    garden.harvest(pickList);
    // Checked after the loop has taken the attempts off. With none left, ripe herbs no longer
    // deserve a red dot.
    if (VipData.instance.getLastTime(Attempts.garden) <= 0) HongDianData.instance.delHongdian(RedDots.gardenRipe);
    renew();
  },
});

const YaoyuanHfCommand = command(YaoyuanHfEvent, RmList.WAR_YAOYUANHF, {
  body: ({ pickList }) => ({ pickList }),
  reply(_, { pickList }) {
    YaoyuanData.instance.ripen(pickList);
    renew();
  },
});

const YaoyuanLvCommand = command(YaoyuanLvEvent, RmList.WAR_YAOYUANLV, {
  reply() {
    const garden = YaoyuanData.instance;
    const { yaoyuan } = garden;
    // The new level is worked out here: level 4 becomes 5 and its experience starts from 0.
    // Without a loaded garden, only the message and the counters remain.
    if (yaoyuan) assign(yaoyuan, { lv: yaoyuan.lv + 1, exp: 0 });
    ErrorCode.addCode(RISEN);
    garden.update++;
    garden.teXiaoupdate++;
  },
});

const YaoyuanGardenCommand = command(YaoyuanGardenEvent, RmList.WAR_YAOYUANGARDEN, {
  reply(gardens) {
    if (!gardens) return;
    const garden = YaoyuanData.instance;
    // A reply that isn't an array counts as an empty list, so the code after it can rely on one.
    garden.yaoyuanList = Array.isArray(gardens) ? gardens : [];
    const players = SingleRoleData.instance;
    players.getsinglexx(players.addPid(garden.yaoyuanList));
    garden.changeupdate++;
  },
});

const YaoyuanStealCommand = command(YaoyuanStealEvent, RmList.WAR_YAOYUANHPICK, {
  body: ({ pid, pickList }) => ({ pid, pickList }),
  reply(_, { pid, pickList }) {
    const garden = YaoyuanData.instance;
    const { yaoyuanGarden } = garden;
    // The player may have moved to another garden before the reply came. Its beds must not lose
    // herbs that were taken elsewhere.
    if (yaoyuanGarden?.pid === pid) {
      const { stealing } = gardenLevel(yaoyuanGarden);
      for (const k of pickList) {
        // The amount depends on the level of the visited garden and is the same for each bed. With
        // a value of 5, a bed of 30 goes down to 25.
        yaoyuanGarden.outputList[k] -= stealing;
        fly(k, stealing);
      }
    }
    // Counts beds, not herbs, and does so even if another garden is open by now.
    garden.steal(pickList.length);
    garden.stealupdate++;
  },
});

const YaoyuanHdAddCommand = command(YaoyuanHdAddEvent, RmList.WAR_HD_YUSANGFANG, {
  reply() {
    const garden = YaoyuanData.instance;
    // Raised before the lookup, because the gift belongs to the level just claimed: after gift 3,
    // the row of level 4 is shown.
    garden.hdAddreward++;
    tellFeatures('showRewards', HdYaoyAddDefinition.instance.getVo(garden.hdAddreward).reward);
    garden.hdupdate++;
  },
});

export const YaoyuanController = controller(
  UI_ID_YAOYUAN,
  YaoyuanCommand,
  YaoyuanPickCommand,
  YaoyuanHfCommand,
  YaoyuanLvCommand,
  YaoyuanGardenCommand,
  YaoyuanStealCommand,
  YaoyuanHdAddCommand,
);
