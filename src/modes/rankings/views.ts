export { PaiHangModul } from './PaiHangModul';
