export type Features = Record<string, { install(): void }>;

/** Starts them in their order. One that fails is logged, and the others go on. */
export function startFeatures(features: Features) {
  for (const [name, feature] of Object.entries(features)) {
    try {
      feature.install();
    } catch (error) {
      console.error(`${name} did not start`, error);
    }
  }
}
