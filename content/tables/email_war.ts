import { valueKinds } from '../../src/config/logKinds';
import { letterTable } from './letters';

/** Letters of the countries' war, after each round and at the end of a season. */
export const warLetters = { won: 132, lost: 133, champion: 134, season: 135, seasonChampion: 136 };

export default letterTable([
  [warLetters.won, '国战捷报', '第{0}轮国战，我国大获全胜！这是给每一位国民的奖励。', valueKinds('text')],
  [warLetters.lost, '国战战报', '第{0}轮国战，我国惜败。胜败乃兵家常事，这是给每一位国民的奖励。', valueKinds('text')],
  [warLetters.champion, '国战勇士奖励', '你为国出战，击败了{0}名对手，这是给勇士的奖励。', valueKinds('text')],
  [
    warLetters.season,
    '国战赛季奖励',
    '国战第{0}赛季落幕，我国位列第{1}名，这是给每一位国民的奖励。',
    valueKinds('text', 'text'),
  ],
  [
    warLetters.seasonChampion,
    '国战赛季勇士奖励',
    '国战第{0}赛季落幕，我国位列第{1}名，这是给出战勇士的奖励。',
    valueKinds('text', 'text'),
  ],
]);
