import { Wars, WarType } from '../config/wars';
import { filesOf, MovieClip } from '../core/anim/MovieClip';
import { POP_ID_WARRESULT, SCENE_ID_MAIN, SCENE_ID_WAR } from '../core/constants';
import { rememberSight } from '../core/lastSight';
import { command } from '../core/mvc/command';
import { MvcEventDispatcher } from '../core/mvc/events';
import { RmList } from '../core/net/RmList';
import { SocketService } from '../core/net/SocketService';
import { getConfig } from '../core/startup/config';
import { PopUpManager } from '../core/ui/PopUpManager';
import { SceneManager } from '../core/ui/SceneManager';
import type { War } from '../core/war';
import { clock } from '../engine/clock';
import { OWN } from '../growth/beasts/rules';
import { ShengShSkillDefinition } from '../growth/beasts/tables';
import { RoleData } from '../player/RoleData';
import { type BattleRecord, type EndRecord, Ends, Records, type RoundRecord } from './records';
import { WarData } from './WarData';
import {
  WarEndEvent,
  WarHangUpEvent,
  WarInfoEvent,
  WarMainSkillEvent,
  WarNextReportEvent,
  WarUpdateEvent,
} from './WarEvents';
import { fighterOf, SkillReleaseVo } from './WarReportVo';

/** Milliseconds for which the winners cheer before the result is shown. */
const CHEER_TIME = 1560;
const DUEL_CHEER_TIME = 1000;

export const WarInfoCommand = command(WarInfoEvent, ({ isauto }) => {
  const battle = WarData.instance;
  const { war, warType } = battle;
  // The skipped fight was begun in a window above another fight. Going to the main screen tells the server that the
  // player has left that other fight.
  if (isauto && battle.isOn) SceneManager.instance.showScene(SCENE_ID_MAIN);
  // A skipped fight has no scene, so the idle fight goes on behind its result.
  if (isauto) battle.warType = WarType.TYPE0;
  // Ignores a second tap while the result of the first one is on its way or shown.
  if (isauto && battle.isPast) return;
  battle.isPast = isauto;
  if (isauto) battle.pastType = warType;
  const asked = war.begin?.(isauto);
  if (!asked) return;
  const heard = (ok: boolean, reply: unknown) => (ok ? accepted(war, reply) : refused());
  if (isauto) battle.isPast = SocketService.instance.send(asked.request, asked.body, heard);
  else {
    battle.isOn = true;
    SocketService.instance.sendInTurn(asked.request, asked.body, heard);
  }
});

/**
 * Called when the server has accepted a fight. If the fight is skipped, the reply is its end record, or that record as
 * text.
 */
function accepted(war: War, reply: unknown): void {
  const battle = WarData.instance;
  war.begun?.(reply);
  if (!battle.isPast) return;
  const end: EndRecord = typeof reply === 'string' ? JSON.parse(reply) : reply;
  battle.resultData = end;
  battle.warResult = end.result === Ends.won;
  PopUpManager.instance.showPopUp(POP_ID_WARRESULT);
}

function refused(): void {
  WarData.instance.isPast = WarData.instance.isOn = false;
  RoleData.instance.autoFight = false;
  SceneManager.instance.showScene(SCENE_ID_MAIN);
}

export const WarUpdateCommand = command(WarUpdateEvent, ({ data: record }) => {
  const battle = WarData.instance;
  if (!record || battle.warEnd) return;
  if (getConfig('showLog')) console.log('剩余战报', battle.reportList.length, record);
  if (record.type === Records.header) {
    battle.mainSkillIdx = 0;
    battle.readHeader(record);
  } else if (record.type === Records.round) {
    battle.reportList.push(battle.read(record));
    if (!battle.isStart) battle.warStart++;
  } else if (!battle.isPast) {
    battle.resultData = record;
    battle.reportList.push(battle.read(record));
    // The stage is already won, so the player can't give further commands.
    if (battle.warType === WarType.TYPE1 && record.result === Ends.won && !RoleData.instance.isMaxDungeonId)
      battle.warEndChange++;
  }
});

export class WarHangUpCommand {
  static readonly event = WarHangUpEvent;

  /** Takes the next idle fight. Its third record is a wait that only live fights need. */
  execute({ data: batch }: WarHangUpEvent): void {
    console.log('挂机战报：', batch);
    if (!Array.isArray(batch)) return;
    const battle = WarData.instance;
    if (batch.length > 4) batch.splice(2, 1);
    const isPlaying = battle.warType === WarType.TYPE0;
    // The present idle fight ends first.
    const waits = isPlaying && battle.notUpdataHangUp;
    if (isPlaying) battle.hangupData = waits ? batch : undefined;
    if (!waits) battle.hangupList = batch;
    expectFighters(batch);
    const starts = isPlaying && !waits;
    battle.notUpdataHangUp = false;
    if (starts) battle.warStart++;
  }

  /** Reads the records of a watched fight into the queue. */
  static setReportList(list: unknown): void {
    if (!Array.isArray(list)) return;
    const battle = WarData.instance;
    const records = list.map(recordOf);
    const header = records.find((record) => record.type === Records.header);
    const isDefender = header?.defInfo && String(header.defInfo.roleid) === String(RoleData.instance.pid);
    battle.isAtk = !(battle.warType === Wars.peak && isDefender);
    if (header) battle.readHeader(header);
    battle.hangupList1 = records.map((record) => battle.read(record));
  }
}

const recordOf = (record: unknown) => (typeof record === 'string' ? JSON.parse(record) : record) as BattleRecord;

/** Loads the fighters of an idle fight early, so that they are there when the player comes home. */
function expectFighters(batch: unknown[]): void {
  const entrance = batch.map(recordOf).find((record): record is RoundRecord => record.type === Records.round);
  const pics = [...new Set(entrance?.addFighters?.map((fighter) => fighterOf(fighter).pic))];
  for (const pic of pics) void MovieClip.expect(pic);
  rememberSight('fighters', pics.flatMap(filesOf));
}

/** Takes the next release of the record that plays, or ends the fight. */
export const WarNextReportCommand = command(WarNextReportEvent, () => {
  const battle = WarData.instance;
  const { report, warType, war } = battle;
  if (report?.type !== Records.end) {
    battle.reportVo = report?.skillReleases.shift() ?? new SkillReleaseVo(WarData.REPORT_CD);
    return;
  }
  battle.warResult = report.result === Ends.won;
  battle.reportVo = new SkillReleaseVo(WarData.REPORT_CD);
  if (warType === WarType.TYPE0) war.ended?.(battle.warResult, {});
  else if (warType === Wars.warDuel) clock.after(DUEL_CHEER_TIME, () => battle.war === war && war.showEnd?.());
  else MvcEventDispatcher.dispatch(SCENE_ID_WAR, new WarEndEvent(battle.resultData ?? { result: report.result }));
  battle.warResultChange++;
});

export const WarEndCommand = command(WarEndEvent, ({ data: end }) => {
  const battle = WarData.instance;
  // The playback may have reached the end just before the server's message comes.
  if (!end || battle.warEnd || battle.warType === WarType.TYPE0) return;
  const { war } = battle;
  battle.warResult = end.result === Ends.won;
  battle.resultData = end;
  battle.warEnd = true;
  battle.warResultChange++;
  war.ended?.(battle.warResult, end);
  battle.warEndChange++;
  clock.after(CHEER_TIME, () => {
    // The player may have left the fight meanwhile, which resets `warEnd`.
    if (!battle.warEnd) return;
    if (war.showEnd) war.showEnd();
    else PopUpManager.instance.showPopUp(POP_ID_WARRESULT);
  });
});

export class WarMainSkillCommand {
  static readonly event = WarMainSkillEvent;

  execute({ id }: WarMainSkillEvent): void {
    const battle = WarData.instance;
    const isSent = SocketService.instance.send(RmList.WAR_MAIN_SKILL, { skillId: id }, (ok) => {
      if (ok) cast(id);
      battle.isAutoSkill = false;
    });
    // The request was dropped, so no answer will reset this.
    if (!isSent) battle.isAutoSkill = false;
  }
}

function cast(beast: number): void {
  const battle = WarData.instance;
  const { skill_fury = 0 } = ShengShSkillDefinition.instance.getVo1(beast, OWN) ?? {};
  battle.mainEnergy = Math.max(0, (battle.mainEnergy ?? 0) - skill_fury);
  // The waiting rounds were sent before this cast, so their energy is too high.
  for (const { mainFury } of battle.reportList) if (mainFury) mainFury[0] = Math.max(0, mainFury[0] - skill_fury);
  battle.mainEnergyChange++;
  if (battle.isAutoSkill) battle.mainSkillIdx = (battle.mainSkillIdx + 1) % Math.max(1, battle.atkInfo.getSkilCount());
}
