export { EventWindow } from '../../widgets/events/EventWindow';
export { HdWxzyPanel0, HdWxzyPanel1 } from './HdWxzy';
