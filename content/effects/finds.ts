import { drawPicture, type PictureOf } from '../art/pictures';
import { motion } from '../figures/motions';
import realm from '../tables/secret_type';
import lifeStars from '../tables/wf_star';
import { glow, motes, wave } from './light';
import { type Puppet, parts } from './puppet';
import { frames, type Sequence } from './sequences';

const pictured = (of: PictureOf, size: number, y = 0): string =>
  `<g transform="translate(${-size / 2} ${y - size / 2}) scale(${size / 90})">${drawPicture(of)}</g>`;

/** Life stars as cells show them: each breathes in its own light. */
export const starEffects: Record<string, Sequence> = Object.fromEntries(
  Object.entries<PictureOf>(lifeStars.pictures).map(([name, of]) => [
    `${name}_1`,
    frames(
      14,
      10,
      (t) =>
        glow(0, 0, 44, '#fff0b0', 0.35 + 0.4 * wave(t)) +
        pictured(of, 76 + 5 * wave(t)) +
        motes(name, 4, t, { color: '#ffffff', width: 66, height: 60, size: 2.6, y: 30 }),
      { pixels: 1 },
    ),
  ]),
);

/** What stands on the map of the secret realm, where nobody does. */
export const realmThings: Record<string, Puppet> = Object.fromEntries(
  Object.entries<PictureOf>(realm.pictures).map(([name, of]) => [
    name,
    {
      ...parts(['thing']),
      drawings: { thing: pictured(of, 120, -52) },
      animations: {
        daiji: motion({ duration: 1800, times: 0 }, { thing: { scale: '0 1 1, 900 1.03 0.97, 1800 1 1' } }),
      },
    },
  ]),
);
