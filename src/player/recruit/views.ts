export { RecruitModel } from './RecruitModel';
