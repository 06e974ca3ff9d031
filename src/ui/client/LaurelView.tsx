import type { RatingPlaceTier } from '../../common/types/RatingPlace';
import { Picture } from '../../platform/Picture';
import { URI } from '../display/URI';
import { Styles } from '../theme/Styles';

const LOOKS: Readonly<Record<RatingPlaceTier, { readonly picture: string; readonly color: string }>> = {
  Best: { picture: 'laurel_4', color: '#704214' },
  Better: { picture: 'laurel_3', color: '#A0522D' },
  Good: { picture: 'laurel_2', color: '#B87333' },
  Average: { picture: 'laurel_1', color: '#C3B091' },
  Low: { picture: 'laurel_0', color: '#6B8E23' },
  None: { picture: 'laurel_0', color: '#6B8E23' },
};

interface LaurelViewProps {
  readonly tier?: RatingPlaceTier;
  /** The colour of the wreath, as "#RRGGBB" or "rgb(r,g,b)". By default, it depends on `tier`. */
  readonly color?: string | undefined;
  readonly alpha?: number;
  readonly size: number;
}

/** The laurel wreath of the prestige league. The better a player's place, the richer it is. */
export function LaurelView({ tier = 'Best', color, alpha = 0.5, size }: LaurelViewProps) {
  const look = LOOKS[tier];
  const tint = Styles.withOpacity(color ?? look.color, alpha);
  return <Picture uri={URI.get(look.picture)!.uri} width={size} height={size} tint={tint} />;
}
