export { CrossServiceModule } from './CrossServiceModule';
