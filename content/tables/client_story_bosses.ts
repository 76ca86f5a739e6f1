/*
 * Turns each entry of `talks` into two rows of the client_story table, the boss's threat and then
 * a friend's answer. An entry belongs to the city at the same position in `cities`, which supplies
 * the boss, so both lists must keep the same order. The number from talkOf joins the two rows of a
 * talk, while names and pictures come from `models`.
 */
import type { RowOf } from '../../src/config/loading/table';
import type { StoryVo } from '../../src/config/tables/letters';
import type { Table } from '../data/tables';
import { cities } from './campaign';
import { models } from './monsters';

/** Talk before the last fight of each city: the boss, then one of the player's friends, by the friend's number. */
const talks: [boss: string, friend: number, answer: string][] = [
  ['这张桌子，我掀定了！', 1030, '豆腐摊的王婶还等着桌子用呢，快拦住他！'],
  ['笋是我的，竹子是我的，你也是我的！', 1001, '胃口这么大，我这锤子你咽得下吗？'],
  ['今晚的月亮，归我。', 1002, '月亮又不能吃，你先把鹿放了！'],
  ['我没有迷路！是……是路在迷我！', 1030, '打一架吧，打完我给你带路。'],
  ['此路是我开，此茶是我采！', 1004, '茶树比你爷爷岁数都大。让开。'],
  ['……吼。', 1030, '它说它心情不好。我猜的。'],
  ['老夫掐指一算，你今日必败！', 1003, '他算的是昨天的卦。'],
  ['过海一千，过河五百，过我，免谈。', 1030, '这只龟比账房先生还会算！'],
  ['沉船都是我的玩具。', 1026, '我爹的渔网呢？还来！'],
  ['冷……好冷……留下来陪我……', 1020, '冷？我这刀刚出炉，热乎的。'],
  ['雨声很大，没人会听见。', 1030, '我嗓门也很大！来人啊——'],
  ['我守了十年城，换来一纸罪名。', 1004, '将军，城里的人没有忘记你。'],
  ['这一曲叫寒江，听完的人都没能离开。', 1052, '弹得真好。可是你自己也冷吧？'],
  ['嗝……酒壶掉海里了，别挡着我劈海。', 1030, '您的酒壶，好像就挂在腰上。'],
  ['枫叶为什么红？因为我吼过。', 1001, '我打铁时脸也红，没见过这么吹的。'],
  ['小石墩？你欠我的炉子什么时候还？', 1001, '师叔！炉子可以还，路也得让！'],
  ['山在怕，林在怕，你怎么不怕？', 1030, '怕啊！可是军令上写着往前走。'],
  ['深呼吸，这里的空气很补。', 1052, '大家屏住气，解药我只带了七份！'],
  ['过桥可以，先把利息结清。', 1030, '我们没借过钱呀？……他说呼吸也算。'],
  ['塔顶只有一个位置，用来等天亮。', 1002, '姐姐，天亮了，你往窗外看！'],
  ['能走到炎京的，都是好汉。拔剑吧。', 1001, '炎君亲自来了！我能先要个签名吗？'],
  ['金砂是我踩出来的，懂吗？', 1030, '那你再往旁边踩两脚，我们急着赶路。'],
  ['听说你们的脑袋，值三百两。', 1030, '才三百两？我一个人就该值三百两！'],
  ['碑上没有字。想留下名字吗？', 1003, '前辈，我写了七次卷子，不差这一次。'],
  ['沙子埋过一百座城，不多你们一个。', 1015, '阿弥陀佛，这片沙子我扫过，认得我。'],
  ['夜里唱歌的是我。你们吵到我了。', 1030, '对不起！那我们打得小声一点？'],
  ['日光之下，报上来意。', 1003, '借过，去曜京，看日出。'],
  ['你的影子站得很直，我喜欢。', 1004, '曜君，请指教。这一次我不守，我攻。'],
  ['终于有人来了。外面，还有白天吗？', 1002, '有的。打完这一场，带你去看。'],
  ['天门之后是什么，连我也没见过。', 1030, '那正好，最后一封信，我替你送过去！'],
];

/**
 * Cities count from 1, so the first talk has the number 1001.
 */
const FIRST_STORY = 1000;
/** The talk that belongs to a city. */
export const talkOf = (city: number): number => FIRST_STORY + city;

const RIGHT = 2;
const LEFT = 1;

const rows = talks.flatMap(([threat, friend, answer], k): RowOf<typeof StoryVo>[] => {
  // The boss must come first, as the position decides who speaks which line. The `!` checks
  // nothing at run time: a number that is absent from `models` throws below while the module
  // loads.
  const speakers = [cities[k].boss, friend].map((id) => models.find((model) => model.id === id)!);
  // `line` is 0 for the boss and 1 for the friend. The first city gets the ids 10010 and 10011, in
  // groups 1 and 2.
  return speakers.map(({ name, pic }, line) => ({
    id: talkOf(k + 1) * 10 + line,
    story_id: talkOf(k + 1),
    group: line + 1,
    npc_name: name,
    npc_pic: pic,
    type: line ? LEFT : RIGHT,
    content: line ? answer : threat,
  }));
});

export default { table: 'client_story', part: 2, rows } satisfies Table;
