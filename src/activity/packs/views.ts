export { EventWindow } from '../../widgets/events/EventWindow';
export { oneShJiangPanel1, oneShJiangPanel2 } from './oneShJiang';
export { WuxianHaolPanel1, WuxianHaolPanel2, WuxianHaolPanel3 } from './WuxianHaol';
export { wuxBTGMPanel1, wuxBTGMPanel2 } from './wuxBTGM';
