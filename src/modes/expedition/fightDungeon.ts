/*
 * Starts the fight for a dungeon's current stage. It doesn't check attempts, so the caller has to.
 */
import { WarData } from '../../battle/WarData';
import { Wars } from '../../config/wars';
import { SCENE_ID_WAR } from '../../core/constants';
import { SceneManager } from '../../core/ui/SceneManager';
import { assign } from '../../engine/assign';
import { CopyData, type Dungeon } from './CopyData';

export function fightDungeon(dungeon: Dungeon): void {
  const copies = CopyData.instance;
  // The stage is noted before the scene changes, and 0 means that there is nothing to announce
  // after the fight.
  copies.newCopyStage = copies.opensNext(dungeon) ? dungeon.stage : 0;
  assign(WarData.instance, { warType: Wars.dungeon, warMode: dungeon.id });
  SceneManager.instance.showScene(SCENE_ID_WAR);
}
