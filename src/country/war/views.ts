export { CountryWarModule } from './CountryWarModule';
