export type Features = Record<string, { install(): void }>;

export function startFeatures(features: Features) {
  for (const [name, feature] of Object.entries(features)) {
    try {
      feature.install();
    } catch (error) {
      console.error(`${name} did not start`, error);
    }
  }
}
