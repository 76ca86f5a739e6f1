import { draw } from '../../tools/pack/draw';
import type { PackFile, PackSource } from '../../tools/pack/source';
import { text, vertical } from '../art/materials';
import { strikingFile } from '../figures/clip';
import { heroes } from '../tables/heroes';
import { models } from '../tables/monsters';
import skills from '../tables/skill_list';

const WIDTH = 390;
const HEIGHT = 110;

/** Pixels beside the lettering. */
const MARGIN = 12;

/**
 * Colours of the lettering: gold for the player's side, hotter ones for the enemy's. The battle asks for a side by the
 * end of the key. The lettering stands at the end of the picture that lies away from the hero.
 */
const sides = [
  { ending: '_png', defs: vertical('light', '#fffbe6', '#ffd65c', '#e08a1e'), stroke: '#3a1408', at: 'end' },
  { ending: '_2_png', defs: vertical('light', '#ffffff', '#ffe2a8', '#ff8a4a'), stroke: '#2a0a1a', at: 'start' },
] as const;

/** The picture of a great skill's name, which rushes over the battlefield. */
async function title(name: string, words: string, path: string): Promise<PackFile[]> {
  const size = Math.min(84, (WIDTH - 3 * MARGIN) / words.length);
  return Promise.all(
    sides.map(async ({ ending, defs, stroke, at }): Promise<PackFile> => {
      const x = at === 'end' ? WIDTH - MARGIN : MARGIN;
      const lettering = text(words, x, HEIGHT / 2 + size * 0.35, size, {
        at,
        font: 'Ma Shan Zheng',
        fill: 'url(#light)',
        stroke,
        width: size * 0.15,
      });
      const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}"><defs>${defs}</defs>${lettering}</svg>`;
      return {
        key: name + ending,
        type: 'image',
        path,
        size: [WIDTH, HEIGHT],
        data: await draw(svg, { quality: 76 }),
      };
    }),
  );
}

export default [
  {
    name: 'names of skills',
    sources: [],
    build: async () => {
      const named = skills.rows.filter(({ txt_pic }) => txt_pic);
      // The name lies in the same file as the caster's picture, as players see both together.
      const casters = new Map([...heroes, ...models].map(({ skill_hero, pic }) => [skill_hero, pic]));
      const titles = named.map(({ id, txt_pic, name }) => title(txt_pic!, name!, strikingFile(casters.get(id!)!)));
      return (await Promise.all(titles)).flat();
    },
  },
] satisfies PackSource[];
