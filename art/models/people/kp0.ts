import { person } from './person.ts';

export default person({
  skin: '#d99a6c',
  hair: '#33241c',
  hairStyle: 'cropped',
  beard: true,
  shoulders: 0.235,
  waist: 0.185,
  hips: 0.17,
  height: 1.04,
  top: '#e8742c',
  shirt: '#f7f2e6',
  sleeves: 'long',
  bottom: '#2f4a78',
  bottomStyle: 'trousers',
  shoes: '#f4f1ea',
  backpack: '#2a8f8a',
});
