import { filters } from '../../art/brush/document';
import { inked, petrified } from '../../art/brush/ink';
import { shine } from '../../art/brush/light';
import { at, times, turned } from '../../art/brush/place';
import { fortress } from '../../art/buildings/town';
import { deeds } from '../../art/items/deeds';
import { idol } from '../../art/places/realm';
import { pennon } from '../../art/things/village';
import { motion } from '../../figures/motions';
import { countries } from '../../world';
import { clips } from '../make';
import { type Puppet, parts } from '../puppet';
import { frames } from '../sequences';

// Clips of the points in the secret realm. All have their feet at 0, 0.

/** A thing that swells a little now and then, every `ms` milliseconds. */
const thing = (drawing: string, ms: number): Puppet => ({
  ...parts(['thing']),
  animations: {
    daiji: motion(
      { duration: ms, times: 0 },
      { thing: { scale: `0 1 1, ${ms * 0.5} 1.03 0.97, ${ms * 0.75} 0.99 1.02, ${ms} 1 1` } },
    ),
  },
  drawings: { thing: filters + drawing },
  pixels: 1.2,
});

const found = [3, 4, 5, 6, 8, 9, 10, 11, 16].map((kind): [string, Puppet] => {
  const name = `mijing_${kind}` as keyof typeof deeds;
  return [name, thing(at(0, -50, inked(deeds[name][1]), 1.16), 2200 + kind * 90)];
});

const city = (country: number): Puppet =>
  thing(at(0, 0, fortress, 0.56) + at(0, -58, pennon(44, countries[country].color[1])), 3000);

/** The portal to the next stage: a whirl of light. */
const portal = (t: number): string =>
  shine(0, 0, 78, '#8f5cf0', 0.9) +
  turned(
    t * 72,
    times(5, (k) =>
      turned(k * 72, '<path d="M0 0C18 -34 48 -30 54 2C40 -8 20 -8 0 0Z" fill="#c8a8ff" opacity=".85"/>'),
    ),
  ) +
  shine(0, 0, 24, '#fff6ff', 1);

/** Smoke around a boss that the player has woken. */
const smoke = (t: number): string =>
  times(7, (k) => {
    const rise = (t + k / 7) % 1;
    return shine(
      (((k * 37) % 90) - 45) * 1.1,
      34 - rise * 70,
      14 + rise * 16,
      '#ffffff',
      Math.sin(rise * Math.PI) * 0.5,
    );
  });

export default clips(
  { heidongchu: frames(12, 12, portal), baiyan: frames(14, 10, smoke) },
  {
    ...Object.fromEntries(found),
    city_wei: city(1),
    city_shu: city(2),
    city_wu: city(3),
    shilong: thing(at(0, -2, petrified(idol)), 4000),
  },
  ['210'],
);
