/*
 * Turns the forge's events into requests to the server and the answers into changes of LianLuData.
 * In each command, body renames the event's fields to those of the request, and reply raises a
 * counter or stores levels or stages, which the panels watch. The controller at the end binds the
 * commands to the id under which the panels dispatch.
 */
import { EffectUtil } from '../../core/anim/EffectUtil';
import { UI_ID_LIANLU } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { clock } from '../../engine/clock';
import { LianLuData } from './LianLuData';
import {
  LianLuChShEvent,
  LianLuDzaoCchEvent,
  LianLuDzaoCchEvent1,
  LianLuDzaoEvent,
  LianLuDzaoEvent1,
  LianLuEvent,
  LianLuJichEvent,
  LianLuJichEvent1,
  LianLuRoleEvent,
  LianLuShJEvent,
} from './LianLuEvents';

// These answers only say that a request was carried out. New, changed and lost things come before them, by pushes.

const LianLuCommand = command(LianLuEvent, RmList.WAR_FORGEFENJ, {
  body: ({ lianlutype: type, resolvePids }) => ({ type, resolvePids }),
  reply() {
    ErrorCode.addLanguage(getLanguage(1003245 /* 分解成功 */));
    // The furnace panel watches this counter and fills its places anew when it goes up.
    LianLuData.instance.fenJieupdate++;
  },
  inTurn: true,
  once: true,
});

const LianLuChShCommand = command(LianLuChShEvent, RmList.WAR_FORGECHSH, {
  body: ({ lianlutype: type, resolvePids: targetPid }) => ({ type, targetPid }),
  // The void drops the old counter value, so that the reply returns nothing.
  reply: () => void LianLuData.instance.chshupdate++,
});

const LianLuRoleCommand = command(LianLuRoleEvent, RmList.WAR_ROLEAWAKEN, {
  body: ({ resolvePids: targetPid }) => ({ targetPid }),
  reply: () => void LianLuData.instance.herochangeupdate++,
});

/** Milliseconds between the blow on the anvil and the popup with the result. */
const BLOW_TIME = 1000;
const LianLuDzaoCommand = command(LianLuDzaoEvent, RmList.EQUIP_DAZAO_ONE, {
  body: ({ targetPid: id }) => ({ id }),
  reply(made) {
    // Without a result there is no blow, no popup and no change of the counter.
    if (!made) return;
    EffectUtil.showEft('equipup_mc1', 320, 294);
    // The popup waits for BLOW_TIME while the effect plays, but the counter below goes up at once,
    // so views are updated before the popup appears.
    clock.after(BLOW_TIME, () => tellFeatures('showRewards', made));
    LianLuData.instance.dzaoupdate++;
  },
});

/**
 * The common answer to exchanging, inheriting and upgrading. The popup comes at once here, without
 * the blow that forging has.
 */
function showMade(made: string | undefined): void {
  if (!made) return;
  tellFeatures('showRewards', made);
  LianLuData.instance.dzaoupdate++;
}
const LianLuDzaoCommand1 = command(LianLuDzaoEvent1, RmList.EQUIP_DUIHUAN_ONE, {
  body: ({ targetPid: id1, targetPid1: id2 }) => ({ id1, id2 }),
  reply: showMade,
});
const LianLuJichCommand = command(LianLuJichEvent, RmList.EQUIP_JICHENG_ONE, {
  body: ({ targetPid: id1, targetPid1: id2 }) => ({ id1, id2 }),
  reply: showMade,
});
const LianLuShJCommand = command(LianLuShJEvent, RmList.WAR_EQUIPSHJIE, {
  body: ({ resolvePids: equipPids }) => ({ equipPids }),
  reply: showMade,
});

const LianLuJichCommand1 = command(LianLuJichEvent1, RmList.EQUIP_JICHENG_TWO, {
  inTurn: true,
  // The first id is the piece that gives its levels, the second the piece that receives them, in
  // the order of xuanAll.
  body: ({ targetPid: id1, targetPid1: id2 }) => ({ id1, id2 }),
  // A level missing from the answer counts as 0: an answer with only intenLv 5 is stored as [5,
  // 0].
  reply({ intenLv = 0, refiningLv = 0 }, { targetPid, targetPid1 }) {
    const [from, to] = LianLuData.instance.xuanAll;
    // The player may have chosen other pieces since the question.
    if (from?.id === targetPid && to?.id === targetPid1) LianLuData.instance.lvAll = [intenLv, refiningLv];
  },
});

/**
 * Stores the stages without duplicates, so [3, 3, 5] becomes [3, 5]. The counter goes up after
 * that, because the furnace reads numAll when it offers things again.
 */
const mark = (stages: number[]): void => {
  LianLuData.instance.numAll = [...new Set(stages)];
  LianLuData.instance.fenJieupdate++;
};
const LianLuDzaoCchCommand = command(LianLuDzaoCchEvent, RmList.WAR_TUZHIFENGJ, {
  body: ({ targetPid: ids }) => ({ ids }),
  reply(stages) {
    // An answer that is no list leaves the marks as they are and shows no message.
    if (!Array.isArray(stages)) return;
    ErrorCode.addCode(Codes.saved);
    mark(stages);
  },
});
const LianLuDzaoCchCommand1 = command(LianLuDzaoCchEvent1, RmList.WAR_TUXZHIFJCHAX, {
  // The same as after saving but without a message, since the player has only asked for the marks.
  reply: (stages) => void (Array.isArray(stages) && mark(stages)),
});

export const LianLuController = controller(
  UI_ID_LIANLU,
  LianLuCommand,
  LianLuChShCommand,
  LianLuRoleCommand,
  LianLuDzaoCommand,
  LianLuDzaoCommand1,
  LianLuJichCommand,
  LianLuJichCommand1,
  LianLuDzaoCchCommand,
  LianLuDzaoCchCommand1,
  LianLuShJCommand,
);
