export { FristRechargePopPanel } from './FristRechargePopPanel';
export { GuagualeModule } from './GuagualeModule';
export { ZhkChzhModule } from './ZhkChzhModule';
