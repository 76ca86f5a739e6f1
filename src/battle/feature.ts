/*
 * Registers the fight scene with its commands and sets the rules of two kinds of war, TYPE0 and
 * TYPE1. For TYPE1, begin notes the stage being fought in dungeonId1, and ended compares it with
 * dungeonId to move on or stay. Both outcomes also look at isPast, so closeSkipped has to call
 * ended before it clears that flag.
 */
import { TargetData } from '../activity/targets/TargetData';
import { WarType } from '../config/wars';
import { CORE, SCENE_ID_MAIN, SCENE_ID_WAR } from '../core/constants';
import { feature } from '../core/feature';
import { controller } from '../core/mvc/events';
import { RmList } from '../core/net/RmList';
import { SceneManager } from '../core/ui/SceneManager';
import { BattleDefinition } from '../mainscene/campaign/tables';
import { GuideData } from '../mainscene/tutorial/GuideData';
import { RoleData } from '../player/RoleData';
import { WarExitCommand } from './exit';
import {
  WarEndCommand,
  WarHangUpCommand,
  WarInfoCommand,
  WarMainSkillCommand,
  WarNextReportCommand,
  WarUpdateCommand,
} from './WarCommands';
import { WarData } from './WarData';
import { WarScene } from './WarScene';

const fights = controller(
  SCENE_ID_WAR,
  WarUpdateCommand,
  WarEndCommand,
  WarNextReportCommand,
  WarMainSkillCommand,
  WarExitCommand,
);

/** Fights, and the kinds that no other feature owns. */
export const battle = feature({
  scenes: {
    [SCENE_ID_WAR]: { view: () => WarScene.instance, topBar: () => !WarData.instance.isPvp, bottomBar: false },
  },
  controllers: [fights, controller(CORE, WarInfoCommand, WarHangUpCommand)],
  // A cast or fight that was under way gets no further answer. If isAutoSkill stayed set,
  // setEnergyMc would return early and the lord would cast nothing by himself.
  linkLost() {
    const battle = WarData.instance;
    battle.warType = WarType.TYPE0;
    battle.isPast = battle.isAutoSkill = battle.isOn = false;
  },
  wars: {
    [WarType.TYPE0]: {
      isView: true,
      isHangup: true,
      // Counts only wins below the level that the stage names: at level 10 with player_level 12
      // passCnt rises by one, at level 12 it stays. Without a stage the limit is 0.
      ended(won) {
        const role = RoleData.instance;
        if (won && role.level < (role.nowBattleVo?.player_level ?? 0)) role.passCnt++;
      },
    },
    [WarType.TYPE1]: {
      begin(skipBattle) {
        const role = RoleData.instance;
        role.dungeonId1 = role.dungeonId;
        return { request: RmList.WAR_BOSS, body: { skipBattle } };
      },
      map: () => RoleData.instance.nowBattleVo?.boss_map ?? 1,
      advises: true,
      ended: (won) => (won ? advance() : stay()),
      stop: () => void (RoleData.instance.autoFight = false),
      // Windows that the player has opened over the main screen stay open.
      wayBack: (skipped) => {
        // After a watched fight nothing is left to do, because exitWar has already gone back to
        // the last scene.
        const scenes = SceneManager.instance;
        if (skipped && scenes.nowSceneId !== SCENE_ID_MAIN) scenes.showScene(SCENE_ID_MAIN);
      },
    },
  },
});

/** Goes on with the next stage of the campaign, if there is one. */
function advance(): void {
  const [role, target, data] = [RoleData.instance, TargetData.instance, WarData.instance];
  // The stage just fought and the one after it: with dungeonId1 at 7 these are rows 7 and 8.
  const [stage, next] = [0, 1].map((on) => BattleDefinition.instance.getVo(role.dungeonId1 + on));
  // If dungeonId no longer equals dungeonId1, the player has moved since the fight began, and one
  // result must not advance him twice.
  if (!stage || !next || role.dungeonId !== role.dungeonId1) {
    role.autoFight = false;
    return;
  }
  GuideData.instance.updateBol = false;
  target.dungeonChange = true;
  // The idle fight of the new stage comes before the result of a skipped fight.
  if (!data.isPast) data.notUpdataHangUp = true;
  // A watched win starts the count again, while a skipped one adds to it.
  role.passCnt = data.isPast ? role.passCnt + 1 : 0;
  role.dungeonId++;
  // A flag that is already set stays set. The step to the new stage comes first, so isMaxDungeonId
  // is read afterwards.
  target.areaChange ||= stage.city_id !== next.city_id || role.isMaxDungeonId;
}

function stay(): void {
  const role = RoleData.instance;
  role.autoFight = false;
  // A skipped loss counts too; a watched one leaves passCnt as it was.
  if (WarData.instance.isPast) role.passCnt++;
}
