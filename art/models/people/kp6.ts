import { person } from './person.ts';

export default person({
  skin: '#8a5a3a',
  hair: '#17130f',
  hairStyle: 'cropped',
  glasses: true,
  shoulders: 0.24,
  waist: 0.19,
  hips: 0.175,
  height: 1.08,
  top: '#2c3550',
  shirt: '#ffffff',
  sleeves: 'long',
  bottom: '#2c3550',
  bottomStyle: 'trousers',
  shoes: '#1d1a1c',
  handbag: '#a8683a',
});
