/** Wishes to begin with, for objects and for buildings. */
export const VXHINTS = {
  o: [
    'a christmas tree with gold lights',
    'a pink teddy bear with a red bow',
    'a red armchair',
    'a golden bull statue',
    'a blue sofa',
    'a snowman',
    'a rocket to the moon',
    'a neon robot',
    'a birthday cake',
    'a wooden bookshelf',
  ],
  b: [
    'a glass skyscraper with 30 floors and a helipad',
    'a modern villa with a pool',
    'a red and white lighthouse',
    'a castle with blue roofs',
    'a hotel with a rooftop pool',
    'a café with a red awning',
    'a gold pyramid',
    'a windmill',
    'an office tower',
    'a church',
  ],
};
