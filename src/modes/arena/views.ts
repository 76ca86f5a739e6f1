export { ArenaModule } from './ArenaModule';
