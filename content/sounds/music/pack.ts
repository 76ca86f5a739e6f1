import type { PackSource } from '../../../tools/pack/source';
import { type Piece, perform } from '../band';
import { encode, soundFile } from '../mp3';
import { battle } from './battle';
import { home } from './home';

const music = (name: string, piece: Piece): PackSource => ({
  name,
  sources: [],
  build: async () => [soundFile(name, encode(perform(piece)))],
});

// The game's two pieces of music: "snd1" plays in battles, "snd0" everywhere else.
export default [music('snd0', home), music('snd1', battle)];
