import { Functions } from '../../src/config/functions';
import { valueKinds } from '../../src/config/logKinds';
import { logTable } from './logLines';

/** News that all players of a game server see. */
export const newsLines = { heroCame: 301, stageWon: 302, floorWon: 303 } as const;

// Each line needs its own pair of function and kind. News use kinds that no log uses.
export default logTable([
  [newsLines.heroCame, Functions.recruitment, 101, '{0}请来了{1}，今晚要多添一双筷子。', valueKinds('text', 'hero')],
  [newsLines.stageWon, Functions.home, 101, '{0}率队攻下第{1}关，正在城门口请大家喝茶。', valueKinds('text', 'text')],
  [newsLines.floorWon, Functions.tower, 101, '{0}登上高塔第{1}层，塔顶的灯亮了。', valueKinds('text', 'text')],
]);
