/*
 * Turns the news on seats into log lines, joining words and numbers by their shared keys.
 */
import { valueKinds } from '../../src/config/logKinds';
import { logTable } from './logLines';

const SEATS = 146;

/** News on the battle for seats. Names are written out in the values. */
export const seatNews = { won: 1461, taken: 1462, ownWin: 1463, lost: 1464, kept: 1465, late: 1466 } as const;
const lines: Record<keyof typeof seatNews, string> = {
  won: ' {0}击败{1}，坐上第{2}席。',
  taken: ' {0}坐上空着的第{1}席。',
  ownWin: ' 你击败{0}，坐上第{1}席。',
  lost: ' {0}夺走了你的第{1}席。',
  kept: ' {0}前来挑战，你守住了第{1}席。',
  late: ' 你还在比试，{0}已抢先坐上第{1}席。',
};

/**
 * The kind comes from the order of `lines`, so `won` is 1 and `late` is 6; reordering the entries
 * changes it.
 */
export default logTable(
  Object.entries(lines).map(([name, txt], k) => [
    seatNews[name as keyof typeof seatNews],
    SEATS,
    k + 1,
    txt,
    valueKinds('text', 'text', 'text'),
  ]),
);
