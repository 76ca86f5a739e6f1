export { TimetaskModule } from './TimetaskModule';
