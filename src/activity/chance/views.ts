export { EventWindow } from '../../widgets/events/EventWindow';
export { HuoDong5 } from './HuoDong5';
export { HuoDong9, HuoDongShopPanel } from './HuoDong9';
export { HuoDong11 } from './HuoDong11';
export { HuoDongPHPanle } from './HuoDongPHPanle';
export { Huodong2 } from './LuckyRing';
