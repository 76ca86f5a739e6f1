export { EventWindow } from '../../widgets/events/EventWindow';
export { SalePanel } from '../../widgets/events/SaleRow';
export { oneShJiangPanel1, oneShJiangPanel2 } from './oneShJiang';
export { WuxianHaolPanel1, WuxianHaolPanel2 } from './WuxianHaol';
export { wuxBTGMPanel1, wuxBTGMPanel2 } from './wuxBTGM';
