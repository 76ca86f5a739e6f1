export { EmailModule } from './EmailModule';
