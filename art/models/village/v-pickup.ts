export { default } from '../vehicles/car-pickup.ts';
