import { observer } from 'mobx-react-lite';
import { DisplayModel } from '../display/DisplayModel';
import { Glyph } from './Glyph';
import type { GlyphName, IconConfig } from './IconConfig';

/** Changes in the size of some icons, in points, that make them look as large as the others. */
const corrections: Partial<Record<GlyphName, number>> = { 'md-close-sharp': 4, 'md-stats-chart-sharp': -4 };

interface IconProps {
  readonly config: IconConfig;
  readonly color?: string;
}

/** An icon that is as large as those in a header, unless its size is given. */
export const Icon = observer(function Icon({ config, color = 'rgb(255,255,255)' }: IconProps) {
  const { name, family, size } = config;
  const headerSize = (DisplayModel.isLandscape ? 24 : 30) + (corrections[name] ?? 0);
  return <Glyph family={family} name={name} size={size ?? headerSize} color={color} />;
});
