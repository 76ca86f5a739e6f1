/*
 * Plugs the game data into the core as a feature, with arrow functions that look up
 * `GameData.instance` only when called.
 */
import { feature } from '../../core/feature';
import { isTestBuild } from '../../core/startup/config';
import { FunVo } from '../tables/FunDefinition';
import { GameData } from './gameData';
import { GameTable } from './table';

export const gameData = feature({
  rows: (table) => GameData.instance.getXML(table),
  prepareLogin: () => GameData.instance.start(isTestBuild()),
  isOpen: FunVo.checkCondition,
  signOut: GameTable.forgetPlayer,
});
