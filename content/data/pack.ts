import { readFileSync } from 'node:fs';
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

/** The user agreement ends with the makers of the icons and fonts. */
const credits = (): string => readFileSync('content/art/CREDITS.md', 'utf8').replace(/^# /, '').trim();

export default [
  { name: 'tables', sources: ['content/tables', 'content/lessons', 'content/texts'], build: archives },
  {
    name: 'settings',
    sources: ['content/art/CREDITS.md'],
    build: async () => [
      // This file stays outside archives, so that the config can be changed where the game is installed.
      { ...json('config', config, 'preload1'), alone: true },
      ...Object.entries(agreements).map(([name, text]) => {
        const txt = name === 'UserAgreement' ? `${text}\n\n${credits()}` : text;
        return json(name, { txt }, 'userAgreement');
      }),
    ],
  },
] satisfies PackSource[];
