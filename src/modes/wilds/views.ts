export { YeiwaiDestinyPanel } from './destiny/YeiwaiDestinyPanel';
export { YewaiShLPanel } from './hunting/YewaiShLPanel';
export { Yewai1Panel } from './mines/Yewai1Panel';
export { YewaiModule } from './YewaiModule';
