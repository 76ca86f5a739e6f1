import { feature } from '../../core/feature';
import { isTestBuild } from '../../core/startup/config';
import { ConfigManager } from './ConfigManager';
import { GameData } from './gameData';

export const gameData = feature({
  configured: () => ConfigManager.instance.initConfig(),
  rows: (table) => GameData.instance.getXML(table),
  prepareLogin: () => GameData.instance.start(isTestBuild()),
});
