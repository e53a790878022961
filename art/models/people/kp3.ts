import { person } from './person.ts';

export default person({
  skin: '#f0c8a4',
  hair: '#c9c4ba',
  hairStyle: 'bald',
  beard: true,
  glasses: true,
  shoulders: 0.25,
  waist: 0.25,
  hips: 0.2,
  height: 0.95,
  top: '#7a8f4a',
  shirt: '#f4ead0',
  sleeves: 'long',
  bottom: '#8a6a48',
  bottomStyle: 'trousers',
  shoes: '#4a3020',
});
