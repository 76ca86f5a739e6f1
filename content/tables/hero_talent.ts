import type { RowOf } from '../../src/config/loading/table';
import type { TalentVo } from '../../src/player/hero/tables';
import type { Table } from '../data/tables';
import { attributes, qualities } from './heroGrowth';

/** What a hero learns with every third advance, by job, and what each lesson raises. */
const names: Record<number, string> = {
  1: '热身 快手 硬骨 破绽 连环 眼疾 借力 狠劲 无畏 宗师',
  2: '识字 默念 静心 通感 结印 识破 聚气 顿悟 忘言 大成',
  3: '辨草 温言 包扎 仁心 慢火 静养 妙手 望诊 回天 济世',
  4: '扎马 举盾 挨打 站稳 不退 同袍 夜哨 老茧 如山 不倒',
  5: '拉弓 屏息 听声 风向 稳手 夜眼 双箭 算距 无声 百中',
};
const lessons = ['hp', 'att', 'def', 'm_def', 'att', 'hp', 'att', 'def', 'm_def', 'att'];

const rows: RowOf<typeof TalentVo>[] = Object.entries(names).flatMap(([job, list]) =>
  qualities.flatMap((quality) =>
    list.split(' ').map((name, k) => ({
      id: Number(job) * 1000 + quality * 100 + k + 1,
      name,
      quality,
      hero_job: Number(job),
      stage_level: (k + 1) * 3,
      effect: attributes({ [`${lessons[k]}_percent`]: 200 + k * 50 + quality * 20 }),
    })),
  ),
);

export default { table: 'hero_talent', part: 2, rows } satisfies Table;
