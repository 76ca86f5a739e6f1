import type { Feature } from './feature';
import { loginFeature } from './login';
import { loginServiceFeature } from './loginService';
import { resourcesFeature } from './resources';

/** Everything that this server can do. */
export const features: readonly Feature[] = [loginServiceFeature, loginFeature, resourcesFeature];
