import { logTable } from './logLines';

/** Who found what in the golden eggs: news for everybody. */
export default logTable([[170, 41, 101, '恭喜{0}砸出{1}', '9;1']]);
