export { EventWindow } from '../../widgets/events/EventWindow';
export { Bt8HdModule } from './Bt8HdModule';
export { BtGMShopModule } from './BtGMShopModule';
export { BtVipPanel } from './BtVipPanel';
