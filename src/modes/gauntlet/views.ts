export { GgzjBattleModule } from './GgzjBattleModule';
