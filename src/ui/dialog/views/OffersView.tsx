import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import { PressTarget } from '../../components/PressTarget';
import { UIButton } from '../../components/UIButton';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';

interface OffersViewProps {
  /** The number of tricks in the contract. */
  readonly targetContract: number;
  /**
   * The numbers of tricks that can be offered, from low to high. They include the tricks that have already
   * been taken.
   */
  readonly offers: readonly number[];
  readonly onConfirm: (total: number) => void;
  readonly onClose: () => void;
}

const TOTALS = Array.from({ length: 11 }, (_, total) => total);

/** Lets the user choose the number of tricks to offer, including those that have already been taken. */
export const OffersView = observer(function OffersView({
  targetContract,
  offers,
  onConfirm,
  onClose,
}: OffersViewProps) {
  const [selectedContract, setSelectedContract] = useState(() =>
    offers.find((total) => total >= targetContract),
  );
  return (
    <View style={styles.container}>
      <View style={styles.row} role="radiogroup">
        {TOTALS.map((total) => {
          const isAvailable = offers.includes(total);
          const isSelected = total === selectedContract;
          return (
            <PressTarget
              key={total}
              role="radio"
              aria-label={String(total)}
              aria-checked={isSelected}
              disabled={!isAvailable}
              style={[
                styles.item,
                total === 0 && styles.first,
                total === TOTALS.length - 1 && styles.last,
                !isAvailable && styles.unavailable,
                isSelected && styles.selected,
              ]}
              onPress={() => setSelectedContract(total)}
            >
              <Text
                style={[
                  Styles.fonts.font_16,
                  { color: isSelected ? 'white' : isAvailable ? Colors.text : Colors.muted },
                ]}
              >
                {total}
              </Text>
            </PressTarget>
          );
        })}
      </View>
      <View style={styles.row}>
        <View style={styles.button}>
          <UIButton title={LanguageTranslations.BUTTON_CANCEL} style="LIGHT" isSingleUse onPress={onClose} />
        </View>
        <View style={styles.button}>
          <UIButton
            title={LanguageTranslations.BUTTON_OK}
            style="DARK"
            isEnabled={selectedContract !== undefined}
            isSingleUse
            onPress={() => {
              if (selectedContract !== undefined) onConfirm(selectedContract);
              onClose();
            }}
          />
        </View>
      </View>
    </View>
  );
});

const ROUNDING = 6;

const styles = StyleSheet.create({
  container: { gap: 8 },
  row: { flexDirection: 'row', gap: 4 },
  item: {
    flex: 1,
    height: 46,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: Colors.secondary,
  },
  first: { borderTopLeftRadius: ROUNDING, borderBottomLeftRadius: ROUNDING },
  last: { borderTopRightRadius: ROUNDING, borderBottomRightRadius: ROUNDING },
  unavailable: { backgroundColor: Colors.hairline, borderColor: Colors.muted },
  selected: { backgroundColor: Colors.secondary },
  button: { flex: 1 },
});
