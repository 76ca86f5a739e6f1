import type { Table } from '../data/tables';
import { wayTo } from './deeds';

// The tutorial: groups of steps, and what the courier says at the first of each. The screens move the steps on: they
// know the groups, and how many steps each has, by these numbers.

interface Lesson {
  group: number;
  steps: number;
  /** The function whose opening starts it. Without one it belongs to the first stages of the campaign. */
  fun?: number;
  words: string;
}

const lesson = (group: number, steps: number, words: string, fun?: number): Lesson => ({ group, steps, words, fun });

export const lessons: Lesson[] = [
  lesson(101, 1, '总算赶上你了！前面有怪物拦路，点这里出发吧。'),
  lesson(102, 3, '打得真漂亮！完成的目标别忘了领奖。'),
  lesson(103, 3, '一个人走太孤单，去酒馆招募几位同伴吧。'),
  lesson(104, 6, '新来的同伴等不及了，快让他上阵。'),
  lesson(105, 6, '英雄升级后会更强，我们来试试。'),
  lesson(106, 6, '请酒馆里的客人喝一杯，也许他会跟你走。'),
  lesson(107, 5, '给大家换上合适的装备，再强化一下。'),
  lesson(108, 4, '听说附近有首领出没，身上全是好装备！', 20),
  lesson(110, 7, '过五关，斩六将，你也来闯一闯。', 44),
  lesson(112, 4, '铁匠说，好装备都是炼出来的。', 13),
  lesson(113, 6, '山里有一条矿脉，先到先得。', 38),
  lesson(115, 4, '宝玉镶在装备上，亮闪闪的。', 14),
  lesson(116, 3, '前面那座塔，没人见过塔顶。', 27),
  lesson(117, 4, '吃下突破丹，英雄能再上一层楼。', 9),
  lesson(118, 3, '每天做完这些目标，宝箱就是你的。', 36),
  lesson(119, 4, '功勋够了，可以当官啦。', 33),
  lesson(121, 4, '商人们听说你来了，都把好货摆了出来。', 19),
  lesson(123, 3, '擂台上有人等你切磋，去会会他们。', 25),
  lesson(124, 2, '传说中的神兵，正在等它的主人。', 32),
  lesson(125, 3, '换个阵法，也许就能打赢了。', 18),
  lesson(126, 5, '码头缺人护船，报酬很不错。', 23),
  lesson(127, 4, '秘境的入口开了，记得带火把。', 154),
  lesson(128, 3, '这块药园归你了，种点什么吧。', 24),
];

const rows = lessons.flatMap((one) =>
  Array.from({ length: one.steps }, (_, k) => ({
    id: one.group * 100 + k + 1,
    type: 1,
    group: one.group,
    step: k + 1,
    story_id: k ? 0 : one.group,
    guide: k || !one.fun ? '' : wayTo(one.fun),
    save: Number(k + 1 === one.steps),
    function_id: one.fun,
  })),
);

export default { table: 'guide_main', part: 1, rows } satisfies Table;
