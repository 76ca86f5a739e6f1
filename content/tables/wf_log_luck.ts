import { logTable } from './logLines';

/** Who found what in the golden eggs: news for everybody. */
export const eggNews = 170;

export default logTable([[eggNews, 41, 101, '恭喜{0}砸出{1}', '9;1']]);
