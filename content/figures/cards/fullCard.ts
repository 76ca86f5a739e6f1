import { inside, line } from '../../art/brush/ink';
import { sign } from '../../art/brush/lettering';
import { at, each } from '../../art/brush/place';
import { box, disc } from '../../art/brush/shape';
import { starRow } from '../../art/kit/marks';
import { countries } from '../../world';
import { matte, shiny } from '../hand';
import { bottom, frames, top } from './frames';
import { type Carded, layersOf } from './picture';

// Cards at their largest size, with name, stars and country. Heroes of high grade reach out of the frame.

/** The middle between the hero's feet. */
const FEET = { x: 208, y: 586 };

const WINDOW = box(20, 20, 360, 636, 20);
/** The area that heroes of high grade can cover. Above their waist they reach out of the frame. */
const STAGE = 'M-60 -80H460V400Q440 470 380 500V636Q380 656 360 656H40Q20 656 20 636V500Q-40 470 -60 400z';

const medal = (country: number) => {
  const { sign: name, color } = countries[country];
  return matte(disc(31), color[1]) + line(disc(24), '#fff3c8', 2.6) + sign(name, 38, '#fff6dc');
};

/** `size` scales the hero. Above 1 the hero reaches further out of the frame. */
export function fullCard(figure: string, person: Carded, size = 1): string {
  const { name, quality, country } = person;
  const { rail, corner, crest, color, sign: grade } = frames[quality];
  const [ground, usual, near] = layersOf(figure, person);
  const hero = size === 1 ? usual : at(FEET.x * (1 - size), FEET.y * (1 - size), usual, size);
  const free = quality > 5;
  const letters = each([...name], (letter, k) => at(60, 138 + k * 62, sign(letter, 64, '#fff6dc', 13)));
  return (
    inside(WINDOW, ground + (free ? '' : hero + near)) +
    rail +
    top(corner) +
    bottom(corner) +
    (free ? inside(STAGE, hero) + inside(WINDOW, near) : '') +
    (crest ? at(200, 18, crest + sign(grade, 40, '#fff6dc', 8)) : '') +
    at(56, 62, medal(country)) +
    letters +
    shiny('M88 650Q96 626 122 628H278Q304 626 312 650L322 682H78z', color) +
    starRow(124, 648, Math.min(5, quality - 2), 39)
  );
}
