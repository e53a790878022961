import { person } from './person.ts';

export default person({
  skin: '#f4cfae',
  hair: '#e8b84a',
  hairStyle: 'long',
  shoulders: 0.18,
  waist: 0.13,
  hips: 0.17,
  height: 1.02,
  top: '#6f5fd0',
  sleeves: 'long',
  bottom: '#f4efe4',
  bottomStyle: 'trousers',
  shoes: '#d8365f',
  handbag: '#7a4a2c',
});
