export { EventWindow } from '../../widgets/events/EventWindow';
export { Active1 } from './Active1';
export { LevelRewardPanel, Welfare5 } from './gifts';
export { QianDaoPanel } from './QianDaoPanel';
export { Welfare2 } from './Welfare2';
export { Welfare3 } from './Welfare3';
export { Welfare4 } from './Welfare4';
