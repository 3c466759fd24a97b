export { caseParticleUse } from './caseParticleUse';
