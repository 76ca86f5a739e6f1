export { EventWindow } from '../../widgets/events/EventWindow';
export { LevelSale, RBenHd1, RBenHd3 } from '../timed/sales';
export { Active2, Active4 } from './Active2';
export { Active3 } from './Active3';
export { Active5 } from './Active5';
export { HuoDong3 } from './HuoDong3';
export { HuoDong8 } from './HuoDong8';
export { HuoDong1, HuoDong4, HuoDong7 } from './packs';
