import { person } from './person.ts';

export default person({
  skin: '#e8b48c',
  hair: '#b9b4ac',
  hairStyle: 'bun',
  glasses: true,
  shoulders: 0.185,
  waist: 0.175,
  hips: 0.2,
  height: 0.9,
  top: '#f2a0b8',
  sleeves: 'long',
  bottom: '#5a6f9c',
  bottomStyle: 'skirt',
  shoes: '#5a3f30',
  handbag: '#3f8f86',
});
