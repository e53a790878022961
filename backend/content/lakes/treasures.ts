type Cell = [u: number, v: number];

/** Open ground only. Each week uses one cell of every part of the map, never last week's, in random order. */
export const hidingPlaces: Record<string, Cell[]> = {
  'along the north road': [
    [15, 0],
    [22, 13],
    [37, 13],
    [50, 0],
    [62, 13],
    [1, 13],
  ],
  'along the south road': [
    [14, 63],
    [28, 63],
    [33, 50],
    [45, 63],
    [54, 50],
    [62, 62],
  ],
  'near the airstrip': [
    [1, 60],
    [13, 41],
    [0, 46],
    [12, 63],
    [9, 50],
    [1, 53],
  ],
  'close to the lake': [
    [25, 22],
    [41, 45],
    [46, 24],
    [20, 42],
    [16, 31],
    [36, 18],
  ],
  'on the west side': [
    [13, 17],
    [31, 48],
    [0, 39],
    [30, 15],
    [15, 34],
    [0, 25],
  ],
  'on the east side': [
    [47, 41],
    [62, 15],
    [33, 15],
    [63, 34],
    [48, 24],
    [33, 48],
  ],
  'in the north of Lakeside Hills': [
    [96, 13],
    [134, 29],
    [65, 29],
    [122, 1],
    [70, 0],
    [112, 29],
  ],
  'in the south of Lakeside Hills': [
    [94, 63],
    [134, 34],
    [65, 34],
    [103, 34],
    [122, 62],
    [72, 50],
  ],
};
