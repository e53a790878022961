/*
 * Draws a warm glow around lamps as flat squares that face the camera, all in one instanced mesh.
 * `show` writes each halo's place and radius into its instance matrix, and the vertex shader reads
 * both back. The brightness follows the `lamps` uniform, whose object is shared with the light, so
 * a new value there needs no call here.
 */
import { AdditiveBlending, type Group, InstancedMesh, Matrix4, PlaneGeometry, ShaderMaterial } from 'three';
import type { Light } from '../surface.ts';

/** The maximum number of lamps with a halo. */
const MAX_HALOS = 128;

interface Halo {
  x: number;
  y: number;
  z: number;
  /** The radius, in cells. */
  size: number;
}

/**
 * Offsets the corners after the view transform, so the square faces the camera from every side.
 * The .15 moves it towards the camera, in front of the lamp itself.
 */
const VERTEX = `
varying vec2 at;
void main() {
  at = position.xy;
  vec4 middle = modelViewMatrix * instanceMatrix * vec4(0., 0., 0., 1.);
  float size = length(instanceMatrix[0].xyz);
  gl_Position = projectionMatrix * (middle + vec4(position.xy * size, .15, 0.));
}`;

/**
 * With premultiplied additive blending, the colour is added as it is, despite an alpha of 0.
 * Halfway to the edge, `near` is .5 and the factor about .13, against 1 in the middle.
 */
const FRAGMENT = `
varying vec2 at;
uniform float lamps;
void main() {
  float near = max(0., 1. - length(at));
  gl_FragColor = vec4(vec3(1., .72, .38) * (.5 * near * near + .5 * pow(near, 6.)) * lamps, 0.);
}`;

export class Halos {
  private readonly material: ShaderMaterial;
  private readonly mesh: InstancedMesh;

  constructor(group: Group, { lamps }: Light) {
    this.material = new ShaderMaterial({
      vertexShader: VERTEX,
      fragmentShader: FRAGMENT,
      uniforms: { lamps },
      transparent: true,
      blending: AdditiveBlending,
      premultipliedAlpha: true,
      depthWrite: false,
    });
    this.mesh = new InstancedMesh(new PlaneGeometry(2, 2), this.material, MAX_HALOS);
    this.mesh.frustumCulled = false;
    this.mesh.renderOrder = 2;
    group.add(this.mesh);
  }

  show(halos: readonly Halo[]) {
    // Halos beyond the maximum are dropped, as the matrix buffer has a fixed size.
    this.mesh.count = Math.min(MAX_HALOS, halos.length);
    for (const [index, { x, y, z, size }] of halos.slice(0, MAX_HALOS).entries())
      this.mesh.setMatrixAt(index, new Matrix4().makeScale(size, size, size).setPosition(x, y, z));
    this.mesh.instanceMatrix.needsUpdate = true;
  }
}
