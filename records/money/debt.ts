/** The bailiff comes after this many days below zero, and pays this share of the price of what they sell. */
export const bailiffRules = { days: 3, pays: 0.5 };
