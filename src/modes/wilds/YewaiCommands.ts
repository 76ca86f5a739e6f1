/*
 * Joins the command lists of mines, hunting and destiny into one controller, which is registered
 * under `UI_ID_YEWAI`.
 */
import { UI_ID_YEWAI } from '../../core/constants';
import { controller } from '../../core/mvc/events';
import { destinyPairs } from './destiny/DestinyCommands';
import { huntingPairs } from './hunting/HuntingCommands';
import { minePairs } from './mines/MineCommands';

export const YewaiController = controller(UI_ID_YEWAI, ...minePairs, ...huntingPairs, ...destinyPairs);
