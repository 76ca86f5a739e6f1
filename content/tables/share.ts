import type { RowOf } from '../../src/config/loading/table';
import type { ShareRewardVo } from '../../src/login/share/tables';
import type { Table } from '../data/tables';

/** Thanks for what a player does on the channel: each share, the fifth share, following, the small client, the real name. */
const rows: RowOf<typeof ShareRewardVo>[] = [
  { id: 1, reward: '[gold:-1:50];[copper:-1:20000]' },
  { id: 2, reward: '[gold:-1:200];[hero_soul:-1:300];[copper:-1:100000]' },
  { id: 3, reward: '[gold:-1:100];[copper:-1:50000]' },
  { id: 4, reward: '[gold:-1:200];[hero_exp:-1:20000];[copper:-1:50000]' },
  { id: 5, reward: '[gold:-1:200];[iron:-1:500];[copper:-1:50000]' },
];

export default { table: 'share', part: 2, rows } satisfies Table;
