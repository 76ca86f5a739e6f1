import type { PackFile, PackSource } from '../../tools/pack/source';
import { starEffects } from './finds';
import { honourEffects } from './honours';
import { interfaceEffects } from './interface';
import { puppetFiles, sequenceFiles } from './make';
import type { Puppet } from './puppet';
import { interfacePuppets } from './puppets';
import { recruitPuppets } from './recruitment';
import { relics } from './relics';
import type { Sequence } from './sequences';

const effects: Record<string, Sequence> = { ...interfaceEffects, ...honourEffects, ...starEffects };
const puppets: Record<string, Puppet> = { ...interfacePuppets, ...recruitPuppets };

/**
 * Clips by the group that they load with. The clips listed here are needed on every screen, or must not come late in
 * windows and fights.
 */
const groups: Record<string, string> = {
  preload1: 'dianji zhuanqiu loadMc',
  1: 'zjm dianjikaishi',
  ui: 'congliang qualityEft5',
  lights: 'qualityEft6 qualityEft7 qualityEft8',
  203: 'hero_up_star_ball_mc',
  218: 'kaimen01 zhaomu3',
  253: 'hdAddStart',
  draws: 'lizi01 fanpai',
};
/**
 * Number of titles in one file. The main screen shows a single title, so a file with all of them would be too large.
 */
const TITLES = 3;
/** Finds the grade in a life star's name. Stars lie in one file for each grade, as a hero wears one grade or two. */
const gradeOfStar = /^mingxing_\d+_(\d+)/;
const groupsOf = (name: string): string[] => {
  const title = Object.keys(honourEffects).indexOf(name);
  if (title >= 0) return [`honours${Math.floor(title / TITLES)}`];
  const grade = gradeOfStar.exec(name)?.[1];
  return grade ? [`stars${grade}`] : Object.keys(groups).filter((group) => groups[group].split(' ').includes(name));
};

const source = (title: string, names: string[], make: (name: string) => Promise<PackFile[]>): PackSource => ({
  name: title,
  sources: [],
  build: async () => (await Promise.all(names.map(make))).flat(),
});

const share = (names: string[], count: number): string[][] =>
  Array.from({ length: count }, (_, k) => names.filter((_, i) => i % count === k));

export default [
  relics,
  ...share(Object.keys(effects), 8).map((names, i) =>
    source(`effects ${i + 1}`, names, (name) => sequenceFiles(name, effects[name], groupsOf(name))),
  ),
  ...share(Object.keys(puppets), 3).map((names, i) =>
    source(`puppets ${i + 1}`, names, (name) => puppetFiles(name, puppets[name], groupsOf(name))),
  ),
] satisfies PackSource[];
