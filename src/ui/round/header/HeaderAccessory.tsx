import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { RoundPhase } from '../../../core/model/RoundPhase';
import type { Side } from '../../../modules/game/Side';
import { Glyph } from '../../components/Glyph';
import type { GlyphName, IconFamily } from '../../components/IconConfig';
import { DisplayModel } from '../../display/DisplayModel';
import { Colors } from '../../theme/Colors';
import type { HeaderControlInput } from './HeaderControlModel';

interface Sign {
  readonly name: GlyphName;
  readonly family: IconFamily;
  readonly color: string;
}

const arrow = (name: GlyphName): Sign => ({ name, family: 'IONICONS', color: Colors.hairline });

/** Arrows that point from the user to the player who leads to the first trick. */
const arrows: Partial<Record<Side, Sign>> = {
  East: arrow('arrow-forward-circle-outline'),
  North: arrow('arrow-up-circle-outline'),
  West: arrow('arrow-back-circle-outline'),
};

/**
 * The icons after the title: an arrow towards the player who leads, and one for replays or bad connections.
 */
export const HeaderAccessory = observer(function HeaderAccessory({ input }: { input: HeaderControlInput }) {
  const size = DisplayModel.isHeaderHidden ? 14 : 18;
  const { round, firstMoveSide } = input;
  const isTrade = round.isRoundLoaded && round.phase < RoundPhase.TRADE_COMPLETE;
  const signs = [isTrade && firstMoveSide ? arrows[firstMoveSide] : undefined, statusOf(input)].filter(
    (sign) => sign !== undefined,
  );
  if (signs.length === 0) return null;
  return (
    <View style={styles.container}>
      {signs.map((sign) => (
        <Glyph key={sign.name} size={size} {...sign} />
      ))}
    </View>
  );
});

function statusOf({ isReplay, isReconnect, isSlowConnection }: HeaderControlInput): Sign | undefined {
  if (isReplay) return { name: 'refresh', family: 'IONICONS', color: Colors.muted };
  if (isReconnect) return { name: 'sync', family: 'IONICONS', color: Colors.muted };
  if (isSlowConnection) return { name: 'wifi-alert', family: 'MATERIALCOMMUNITYICONS', color: '#EF9A9A' };
  return undefined;
}

const styles = StyleSheet.create({
  container: { flexDirection: 'row', gap: 6, marginLeft: 6 },
});
