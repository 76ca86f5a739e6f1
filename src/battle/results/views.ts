export { CountryWarResult } from './CountryWarResult';
export { WarResult } from './WarResult';
