import type { PackFile } from '../../../tools/pack/source';
import { personLook } from '../../figures/figure';
import { looks } from '../../figures/looks';
import { everybody } from '../../tables/heroRoster';
import { encode, soundFile } from '../mp3';
import { effects } from '.';

/**
 * Sounds that only replace the two common attacks for some heroes. The client asks for all other sounds by their name.
 */
const own = ['arrow', 'spear', 'ice', 'wind'];
const named = Object.keys(effects).filter((name) => !own.includes(name));

const ARCHER = 5;
const SCHOLAR = 2;
const lances = ['spear', 'glaive', 'halberd', 'trident'];
/** Sounds of spells, by the element at the beginning of the skill's aim. */
const elements: Record<string, string> = { 火: 'fire', 冰: 'ice', 雷: 'thunder', 风: 'wind' };

/** The sound of a hero's common attack, if it differs from a sword's and from a common spell's. */
function blowOf({ id, job, aim }: (typeof everybody)[number]): string | undefined {
  if (job === ARCHER) return 'arrow';
  if (job === SCHOLAR) return elements[aim[0]];
  const { weapon } = personLook(`hero${id}`, looks[`hero${id}`]);
  return lances.includes(weapon) ? 'spear' : undefined;
}

/** Heroes with the same sound share a file. */
function blows(): PackFile[] {
  const made: Record<string, Uint8Array> = {};
  return everybody.flatMap((hero) => {
    const blow = looks[`hero${hero.id}`] && blowOf(hero);
    if (!blow) return [];
    made[blow] ??= encode(effects[blow](), 96);
    return [{ ...soundFile(blow, made[blow]), key: `atk_hero${hero.id}_mp3` }];
  });
}

export default {
  name: 'sounds',
  sources: [],
  build: async () => [...named.map((name) => soundFile(name, encode(effects[name](), 96))), ...blows()],
};
