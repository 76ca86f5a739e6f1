import { once } from '../../../tools/pack/draw';
import { hashInputs } from '../../../tools/pack/inputs';
import { everybody, picOf } from '../../tables/heroRoster';
import { encode, soundFile } from '../mp3';
import { motif } from './motif';

/** The motif of a hero. The build makes it again when this recipe, the hero's job or the quality changes. */
async function motifOf({ id, job, quality }: (typeof everybody)[number]): Promise<Uint8Array> {
  const recipe = hashInputs(['content/sounds/motifs/motif.ts', 'content/sounds/mp3.ts']);
  return once(['motif', recipe, String([id, job, quality])], () => encode(motif(id, job, quality)));
}

export default {
  name: 'motifs of heroes',
  sources: [],
  build: () => Promise.all(everybody.map(async (person) => soundFile(picOf(person.id), await motifOf(person)))),
};
