import { ground } from '../make';
import { skyGround } from '../places/sky';

/** Of life stars. */
export default [ground('221_bg_jpg', skyGround, { groups: ['221'] })];
