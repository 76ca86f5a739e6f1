import { attemptsFeature } from './attempts';
import { bagFeature } from './bag';
import { bagUseFeature } from './bagUse';
import { consoleFeature } from './console';
import { equipmentFeature } from './equipment';
import { equipmentGrowthFeature } from './equipmentGrowth';
import type { Feature } from './feature';
import { heroesFeature } from './heroes';
import { levelFeature } from './level';
import { lineUpFeature } from './lineUp';
import { loginFeature } from './login';
import { loginServiceFeature } from './loginService';
import { recordsFeature } from './records';
import { recruitFeature } from './recruit';
import { resourcesFeature } from './resources';
import { shareFeature } from './share';
import { shopsFeature } from './shops';
import { tavernFeature } from './tavern';
import { trainingFeature } from './training';
import { veteranFeature } from './veteran';

/** Everything that this server can do. */
export const features: readonly Feature[] = [
  loginServiceFeature,
  loginFeature,
  resourcesFeature,
  levelFeature,
  bagFeature,
  bagUseFeature,
  heroesFeature,
  trainingFeature,
  lineUpFeature,
  equipmentFeature,
  equipmentGrowthFeature,
  recruitFeature,
  tavernFeature,
  shopsFeature,
  attemptsFeature,
  recordsFeature,
  shareFeature,
  consoleFeature,
  veteranFeature,
];
