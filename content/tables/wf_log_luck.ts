import { Functions } from '../../src/config/functions';
import { valueKinds } from '../../src/config/logKinds';
import { logTable } from './logLines';

/** The news that a player has found something rare in a golden egg. */
export const eggNews = 170;

export default logTable([[eggNews, Functions.goldenEggs, 101, '恭喜{0}砸出{1}', valueKinds('text', 'rewards')]]);
