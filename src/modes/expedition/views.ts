export { CopyGlory } from './CopyGlory';
export { CopyModel } from './CopyModel';
