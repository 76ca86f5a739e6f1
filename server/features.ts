import { attemptsFeature } from './attempts';
import { bagFeature } from './bag';
import { consoleFeature } from './console';
import { equipmentFeature } from './equipment';
import type { Feature } from './feature';
import { heroesFeature } from './heroes';
import { levelFeature } from './level';
import { loginFeature } from './login';
import { loginServiceFeature } from './loginService';
import { resourcesFeature } from './resources';

/** Everything that this server can do. */
export const features: readonly Feature[] = [
  loginServiceFeature,
  loginFeature,
  resourcesFeature,
  levelFeature,
  bagFeature,
  heroesFeature,
  equipmentFeature,
  attemptsFeature,
  consoleFeature,
];
