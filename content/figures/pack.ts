import { draw } from '../../tools/pack/draw';
import type { PackFile, PackSource } from '../../tools/pack/source';
import { dice } from '../art/brush/dice';
import { at } from '../art/brush/place';
import { cities } from '../tables/cities';
import { models } from '../tables/monsters';
import { cutAll, FIGURES, seen, skeletalClip, strikingFile } from './clip';
import { COURIER } from './courier';
import { bosses, monsters } from './creatures';
import { type Figure, figure, rigs, SMALL } from './figure';
import { looks } from './looks';
import { shifted } from './motions';
import { HELD } from './people/poses';
import { posed } from './posed';

/** Units of the stage for one unit of the drawings, at the size of figures that fill the screen ("_l"). */
const LARGE = 2;
/** Figures that fill the screen get smaller if they are higher than this, so that they don't cover names and stars. */
const MOST_HEIGHT = 270;
/** The player's own figures and the first ones that a new player meets. They load together. */
const first = ['nanzhujue', 'nvzhujue', 'hero1001', 'hero1004', 'monster3', 'monster7'];
/** The build splits the figures into this many parts, so that several processes can draw them. */
const SHARES = 16;

/**
 * Only monsters and bosses always fight against the player. Heroes also fight on the player's side, so they need a calm
 * and an angry face.
 */
const isFoe = (name: string): boolean => [monsters, bosses].some((lines) => lines.includes(` ${name} `));

/** Opponents who talk to the player before the fight. Their large figure has an angry face, too. */
const challengers = new Set(
  cities.flatMap(({ boss, rival }) => [boss, rival]).map((id) => models.find((model) => model.id === id)!.pic),
);

/**
 * The clips of a figure: a small one for fights, and a large one for the whole screen. Pets never fight, so they have
 * only a large one.
 */
async function clips(name: string, made: Figure): Promise<PackFile[]> {
  const { rig, skeleton, pictures, size } = made;
  const drawings = cutAll(pictures);
  const height = -seen(posed(made, 'daiji', 0, { without: ['weapon', 'back', 'wings'] }).svg)!.y;
  const large = LARGE * Math.min(1, MOST_HEIGHT / height);
  const { daiji: atEase } = { ...rigs[rig].animations, ...skeleton.animations };
  const daiji = shifted(atEase, dice(name)());
  const { grim, ...usual } = drawings;
  const clip = (name: string, scale: number, pixels: number, groups?: string[], drawings = usual) => {
    const root = { name: 'root', scaleX: scale * size, scaleY: scale * size };
    const data = { name, rig, bones: [root, ...(skeleton.bones ?? [])], animations: { ...skeleton.animations, daiji } };
    return skeletalClip(data, drawings, { folder: FIGURES, pixels, quality: 74, groups });
  };
  if (name.startsWith('pet')) return clip(name, large, 2);
  return [
    ...(await clip(name, SMALL, 1, first.includes(name) ? ['first'] : undefined, isFoe(name) ? usual : drawings)),
    ...(await clip(
      `${name}_l`,
      large,
      2,
      name === COURIER ? ['guide'] : undefined,
      challengers.has(name) ? drawings : usual,
    )),
  ];
}

/** A still picture of the figure in its great skill, as large as fits. */
async function striking(name: string, made: Figure): Promise<PackFile> {
  const { svg } = posed(made, 'shifa', HELD, { without: ['shadow'] });
  const [width, height] = STRIKING;
  const box = seen(svg)!;
  const size = Math.min(1.3, width / box.width, height / box.height);
  const body = at(width / 2 - (box.x + box.width / 2) * size, height - (box.y + box.height) * size, svg, size);
  const whole = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">${body}</svg>`;
  const data = await draw(whole, { scale: 1.5, quality: 76 });
  return { key: `${name}_3_png`, type: 'image', path: strikingFile(name), size: STRIKING, data };
}
const STRIKING: [number, number] = [400, 420];

async function filesOf(name: string): Promise<PackFile[]> {
  const made = figure(name, looks[name]);
  return [...(await clips(name, made)), await striking(name, made)];
}

const names = Object.keys(looks);

export default [
  {
    name: 'rigs',
    sources: ['content/figures/figure.ts'],
    build: async () =>
      Object.entries(rigs).map(([key, rig]) => ({
        key,
        type: 'json',
        path: `${FIGURES}/${key.replace(/_json$/, '')}.json`,
        data: JSON.stringify(rig),
        groups: ['preload1'],
      })),
  },
  ...Array.from({ length: SHARES }, (_, share) => ({
    name: `figures ${share + 1}`,
    sources: ['content/figures'],
    build: async () => {
      const files: PackFile[] = [];
      for (const name of names.filter((_, i) => i % SHARES === share)) files.push(...(await filesOf(name)));
      return files;
    },
  })),
] satisfies PackSource[];
