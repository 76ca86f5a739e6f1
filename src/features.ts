import { festival } from './activity/festival/feature';
import { gameData } from './config/loading/feature';
import type { Feature } from './core/feature';
import { country } from './country/feature';
import { login } from './login/feature';
import { mainscene } from './mainscene/feature';
import { player } from './player/feature';
import { shop } from './shop/feature';
import { widgets } from './widgets/feature';

/** Everything that the game consists of. What lies below asks this list, in its order. */
export const features: readonly Feature[] = [gameData, widgets, login, player, mainscene, country, shop, festival];
