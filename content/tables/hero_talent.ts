import type { RowOf } from '../../src/config/loading/table';
import { Jobs } from '../../src/player/hero/rules';
import type { TalentVo } from '../../src/player/hero/tables';
import type { Table } from '../data/tables';
import { attributes, percents, qualities, RANKS, rising, upTo } from './heroGrowth';

/** Talents that a hero learns with advances, by job: five lessons, then five arts with several ranks. */
const names: Record<number, string> = {
  [Jobs.fighter]: '热身 快手 硬骨 破绽 连环 眼明 借力 狠劲 无畏 宗师',
  [Jobs.magician]: '识字 默念 静心 通感 结印 识破 聚气 顿悟 忘言 大成',
  [Jobs.healer]: '辨草 温言 包扎 仁心 慢火 静养 妙手 望诊 回天 济世',
  [Jobs.guard]: '扎马 举盾 挨打 站稳 不退 同袍 夜哨 老茧 如山 不倒',
  [Jobs.archer]: '拉弓 屏息 听声 风向 稳手 夜眼 双箭 算距 无声 百中',
};
/** The attribute that each lesson raises. */
const lessons = ['hp', 'att', 'def', 'm_def', 'att'];
const ADVANCES_PER_LESSON = 3;
/** After the last lesson each advance brings a rank of an art, which raises all values. */
const LAST_LESSON_AT = lessons.length * ADVANCES_PER_LESSON;
const ranks = upTo((10 - lessons.length) * RANKS.length);

const rows: RowOf<typeof TalentVo>[] = Object.entries(names).flatMap(([job, list]) =>
  qualities.flatMap((quality) => {
    const all = list.split(' ');
    const row = (k: number, name: string, stage_level: number, effect: string) => ({
      id: Number(job) * 1000 + quality * 100 + k,
      name,
      quality,
      hero_job: Number(job),
      stage_level,
      effect,
    });
    return [
      ...lessons.map((key, k) =>
        row(
          k + 1,
          all[k],
          (k + 1) * ADVANCES_PER_LESSON,
          attributes({ [`${key}_percent`]: 200 + k * 50 + quality * 20 }),
        ),
      ),
      ...ranks.map((n) => {
        const [art, rank] = [Math.floor((n - 1) / RANKS.length), (n - 1) % RANKS.length];
        const name = all[lessons.length + art] + RANKS[rank];
        return row(lessons.length + n, name, LAST_LESSON_AT + n, percents(rising(1350 + quality * 20, 1.12, n)));
      }),
    ];
  }),
);

export default { table: 'hero_talent', part: 2, rows } satisfies Table;
