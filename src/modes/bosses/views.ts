export { BossharmrankPanle } from './BossharmrankPanle';
export { BossModule } from './BossModule';
