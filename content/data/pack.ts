import type { PackFile, PackSource } from '../../tools/pack/source';
import { agreements, config } from '../config';
import { archives } from './archive';

const json = (name: string, value: object, group: string): PackFile => ({
  key: `${name}_json`,
  type: 'json',
  path: `assets/data/${name}.json`,
  data: JSON.stringify(value),
  groups: [group],
});

export default [
  { name: 'tables', sources: ['content/tables', 'content/texts'], build: archives },
  {
    name: 'settings',
    sources: [],
    build: async () => [
      json('config', config, 'preload1'),
      ...Object.entries(agreements).map(([name, txt]) => json(name, { txt }, 'userAgreement')),
    ],
  },
] satisfies PackSource[];
