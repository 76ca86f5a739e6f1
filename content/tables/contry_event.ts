/*
 * Collects four kinds of country events, namely fights, questions, finds and offers, into one
 * table. Short lists hold what differs between events of a kind, and `events` expands them to full
 * rows. The last step adds the number and the picture, which depends on the type alone.
 */
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import { FIGHT, FOUND, OFFER, QUESTION } from '../../src/country/rules';
import type { CountryEventVo } from '../../src/country/tables';
import type { PictureOf } from '../art/pictures';
import type { Table } from '../data/tables';

type Event = RowOf<typeof CountryEventVo>;

/**
 * Level 1 gives 70 devote and 20000 copper. Fights ask for two levels more than their own, so the
 * first one pays 110 and 60000.
 */
const gift = (level: number): string => some({ devote: 50 + level * 20, copper: level * 20000 });

/** Fights against robbers and beasts. The numbers of groups are those of the campaign's stages. */
const fights: [name: string, level: number, group: number][] = [
  ['山贼拦路', 1, 200],
  ['野猪拱田', 2, 40],
  ['水鬼翻船', 3, 281],
  ['狼群围村', 5, 120],
  ['叛将夺关', 8, 480],
];

/** Questions on the game's world. The first answer is the right one; the game shows the answers in another order. */
const questions: [question: string, ...answers: [string, string, string, string]][] = [
  ['云川第一条河，据说是谁的洗头水？', '云母', '绯月', '凤绮', '照月'],
  ['哪个国家的都城最靠近大海？', '沧国', '炎国', '岚国', '曜国'],
  ['铁匠石墩最拿手的绝技叫什么？', '千锤', '百炼', '淬火', '开炉'],
  ['青灵草要到哪里去采？', '药园', '高塔', '矿洞', '竞技场'],
  ['赤关失守后，守将一共夺回来几次？', '三次', '一次', '七次', '十次'],
  ['小焰王离家出走时，带上了什么？', '王冠', '烤鱼', '姐姐', '地图'],
];

const offers: [name: string, cost: number, reward: string][] = [
  ['远方客商', 50, some({ advancePill: 10, starStone: 10 })],
  ['落难书生', 30, some({ formationPage: 10 })],
  ['老药农', 40, some({ lingzhi: 3, redFruit: 1 })],
];

/**
 * A type of event without an entry here makes the building of `rows` throw.
 */
const pictures: Record<number, [name: string, look: PictureOf]> = {
  [FIGHT]: ['event_fight', ['crossed-swords', 'red']],
  [QUESTION]: ['event_question', ['scroll-unfurled', 'blue']],
  [FOUND]: ['event_found', ['open-treasure-chest', 'gold']],
  [OFFER]: ['event_offer', ['swap-bag', 'orange']],
};

const events: Event[] = [
  ...fights.map(([name, contry_level, monster_group]) => ({
    type: FIGHT,
    name,
    contry_level,
    monster_group,
    win_reward: gift(contry_level + 2),
    lose_reward: some({ devote: 20 }),
  })),
  ...questions.map(([question_intro, right, ...wrong], k) => {
    // The right answer's place, from 1 to 4, moves on with each question: 1, 2, 3, 4, 1, 2. It
    // needs no random numbers, so the table comes out the same each time.
    const answer = (k % 4) + 1;
    // Puts the right answer among the wrong ones without changing `wrong`. For the third question
    // k is 2 and `answer` is 3, so two wrong answers come before 千锤, which ends up in question3.
    const answers = wrong.toSpliced(answer - 1, 0, right);
    return {
      type: QUESTION,
      name: '学童提问',
      contry_level: 1,
      question_intro,
      ...Object.fromEntries(answers.map((text, place) => [`question${place + 1}`, text])),
      answer,
      win_reward: gift(1),
    };
  }),
  { type: FOUND, name: '路边宝箱', contry_level: 1, win_reward: some({ gold: 30, normalToken: 1 }) },
  { type: FOUND, name: '丰收时节', contry_level: 2, win_reward: some({ snowLotus: 3, redCarp: 3, nanmu: 3 }) },
  ...offers.map(([name, cost, win_reward]) => ({
    type: OFFER,
    name,
    contry_level: 2,
    cost: some({ gold: cost }),
    win_reward,
  })),
];

/**
 * Numbers follow the position: fights have 1 to 5, questions 6 to 11, finds 12 and 13, offers 14
 * to 16. An event added in the middle shifts the numbers of those behind it.
 */
const rows = events.map((event, k): Event => ({ id: k + 1, pic: pictures[event.type!][0], ...event }));

export default {
  table: 'contry_event',
  part: 3,
  rows,
  // The small picture stands on the map. The one with a 1 behind its name stands in the window.
  pictures: Object.fromEntries(
    Object.values(pictures).flatMap(([name, look]) => [
      [name, look],
      [`${name}1`, look],
    ]),
  ),
} satisfies Table;
