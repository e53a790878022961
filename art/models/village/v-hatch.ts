export { default } from '../vehicles/car-hatch.ts';
