import { sheet } from '../../tools/pack/sheet';
import type { PackSource } from '../../tools/pack/source';
import { buttons, marks } from './buttons';
import { materials } from './materials';
import { panelPaints, panels } from './panels';
import { theme } from './theme';

const source = (name: string, build: PackSource['build']): PackSource => ({ name, sources: ['content/art'], build });

export default [
  source('kit', () =>
    sheet({
      key: 'kit_json',
      folder: 'assets/ui',
      defs: materials + panelPaints,
      pictures: { ...panels, ...buttons, ...marks },
      groups: ['preload1'],
    }),
  ),
  source('theme', async () => [
    { key: 'default_thm_json', type: 'json', path: 'default.thm.json', data: JSON.stringify(theme) },
  ]),
];
